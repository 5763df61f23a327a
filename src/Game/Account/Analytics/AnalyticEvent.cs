/*
 * Distinguishes the events that AnalyticAgent writes to the log by name.
 */
namespace DEZidaz;

public enum AnalyticEvent
{
    ENTER = 2,
    EXIT = 3,
}
