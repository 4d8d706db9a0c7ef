/*
 * Ranks log lines; PrintLog picks the letter and the flushing by it.
 */
namespace GameFramework;

public enum LogType
{
    Info = 1,
    Warning = 2,
    Error = 4,
}
