export * from './ownServices/crashReports';
