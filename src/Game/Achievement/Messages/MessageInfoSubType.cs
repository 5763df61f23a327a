/*
 * Values of a message's "SubType" tag, compared exactly, including case.
 */
namespace DEZidaz;

public static class MessageInfoSubType
{
    public const string Star = "Star";
    public const string Trophy = "Trophy";
}
