namespace DEZidaz;

/// <summary>Result codes of requests about assignments.</summary>
public enum ResponseResult
{
    Added,
    Duplicate,
    Updated,
    Invalid,
    ErrorOccurred,
    IdNotFound,
    AcademicDateInvalid,
}
