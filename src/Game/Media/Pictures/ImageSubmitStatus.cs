namespace DEZidaz.ImageData;

public enum ImageSubmitStatus
{
    Submitted = 1,
    AlreadySubmitted = 2,
    ImageNotFound = 3,
    UnknownError = 255,
}
