/*
 * Ranks entries by declaration order, since ConsoleLog compares levels with < and >.
 */
namespace Tallbrook.Engine.Platform;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}
