namespace DEZidaz.ImageData;

public class ImageSubmitResult
{
    public string? ImageURL;
    public ImageSubmitStatus ImageSubmitStatus;
    public DateTime ContestStartDate;
    public int ContestDuration;
}
