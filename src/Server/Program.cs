/*
 * Parses the command line, runs the chosen command and returns its exit code.
 */
using Ironvale.Server;

return new ServerCommand().Parse(args).Invoke();
