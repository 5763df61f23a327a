namespace DEZidaz;

/// <summary>What the server did with an assignment, or why not.</summary>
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
