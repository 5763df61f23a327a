namespace DEZidaz.ImageData;

/// <summary>Result of the submission of a picture to a contest.</summary>
public enum ImageSubmitStatus
{
    Submitted = 1,
    AlreadySubmitted = 2,
    ImageNotFound = 3,
    UnknownError = 255,
}
