namespace DEZidaz.ImageData;

/// <summary>Response to the submission of a picture to a contest.</summary>
public class ImageSubmitResult
{
    public string? ImageURL;
    public ImageSubmitStatus ImageSubmitStatus;
    public DateTime ContestStartDate;
    public int ContestDuration;
}
