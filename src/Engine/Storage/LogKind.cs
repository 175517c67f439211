/*
 * Marks how Log treats a line; only Information can stay off the console.
 */
namespace Ironvale.Engine;

public enum LogKind
{
    Information,
    Warning,
    Error,
    Exception,
}
