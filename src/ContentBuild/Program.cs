/*
 * Hands the arguments to Commands.Run and returns its result as the exit code.
 */
using Ironvale.ContentBuild;

return Commands.Run(args);
