/*
 * Runs the static picture store in a headless game and checks what its callbacks and slots report.
 * Begin makes a temporary folder and Open starts the game on it, registers 20 slots and waits for
 * the list of pictures. The tests then go through Save and Do, which turn an operation with a
 * callback into a plain return value by running the game until the answer is there. Disposing the
 * game and calling Open again keeps the folder, which is how a test plays a restart of the device.
 */
namespace Zidaz.Tests;

using DEZidaz.ImageData;

/// <summary>Tests that a child's pictures are kept: on the server, on the device, and after a crash.</summary>
public class ImageDataTests
{
    private const string Type = ImageData.IMAGE_TYPE_DRAWING;

    private HeadlessGame mGame = null!;
    private string mFolder = "";

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("pictures").FullName;
        Open();
    }

    /// <summary>
    /// Disposes the game that was opened last; a test that restarts has to dispose the earlier one
    /// itself before it calls Open.
    /// </summary>
    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void AKeptPictureComesBackInFullAndSmall()
    {
        Assert.That(Save(0, Color.Red).pSuccess && Save(3, Color.Blue).pSuccess);
        // With slots 0 and 3 taken, the first gap is slot 1 and the count is 2.
        Assert.That((ImageData.GetNextFreeSlotIndex(Type), ImageData.GetSavedImageCount(Type)), Is.EqualTo((1, 2)));
        mGame.Dispose();
        Open();
        Assert.That(Do(answer => ImageData.LoadImage(Type, 3, answer)).pImage!.GetPixel(5, 5), Is.EqualTo(Color.Blue));
        var small = Do(answer => ImageData.LoadThumbnail(Type, 0, answer)).pImage!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(small.Width, Is.EqualTo(192));
            // The painted picture is 400 x 300, so at a width of 192 the height has to be 300 *
            // 192 / 400 = 144.
            Assert.That(small.Height, Is.EqualTo(144));
            Assert.That(small.GetPixel(9, 9), Is.EqualTo(Color.Red));
        }
        // A picture can be deleted even while it is being saved.
        ImageData.SaveImage(Type, 0, Painted(Color.Green), null);
        Assert.That(Do(answer => ImageData.DeleteImage(Type, 0, answer)).pSuccess);
        mGame.Dispose();
        Open();
        // Checked after a restart, so that neither the interrupted save nor a copy left on the
        // device may bring the deleted picture back.
        Assert.That(ImageData.GetSlotState(Type, 0), Is.EqualTo(ImageData.SlotState.FREE));
        Assert.That(ImageData.GetSlotState(Type, 3), Is.EqualTo(ImageData.SlotState.USED));
    }

    [Test]
    public void AFailedSaveIsToldAndKeepsWhatWasThere()
    {
        Save(0, Color.Red);
        mGame.StopServer();
        var result = Save(0, Color.Blue);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(result.pSuccess, Is.False);
            Assert.That(result.pError, Is.EqualTo("Image Save failed"));
            // The slot held the red picture before, so the failure has to lead back to USED.
            Assert.That(ImageData.GetSlotState(Type, 0), Is.EqualTo(ImageData.SlotState.USED));
            // Slot 2 was empty, yet it must not count as free after the failure, or another
            // picture could take the place of the one still waiting.
            Assert.That(Save(2, Color.Green).pSuccess || ImageData.IsFree(Type, 2), Is.False, "it waits for its place");
        }
        bool? isAllSaved = null;
        ImageData.Save(Type, 1, Painted(Color.Green));
        ImageData.UpdateImages(Type, saved => isAllSaved = saved);
        mGame.RunUntil(() => isAllSaved != null, "the batch's answer");
        // The slot has to stay dirty after a failed batch, so that the next batch includes it
        // again.
        Assert.That((isAllSaved, ImageData.GetImage(Type, 1)!.mIsDirty), Is.EqualTo((false, true)));
        mGame.RestartServer();
        // Without a restart the server's red picture is still the one that loads.
        Assert.That(Do(answer => ImageData.LoadImage(Type, 0, answer)).pImage!.GetPixel(5, 5), Is.EqualTo(Color.Red));
        // The copy on the device is uploaded at the next start.
        mGame.Dispose();
        Open();
        Assert.That(Do(answer => ImageData.LoadImage(Type, 0, answer)).pImage!.GetPixel(5, 5), Is.EqualTo(Color.Blue));
    }

    [Test]
    public void WhoLooksAtAPictureThatIsBeingSavedDoesNotEndTheSave()
    {
        ImageResult? saved = null;
        ImageData.SaveImage(Type, 0, Painted(Color.Red), result => saved = result);
        var seen = Do(answer => ImageData.LoadThumbnail(Type, 0, answer)).pImage!;
        Assert.That((seen.GetPixel(9, 9), ImageData.IsBusy(Type, 0)), Is.EqualTo((Color.Red, true)));
        // The answer to the thumbnail request must not be taken for the answer to the save.
        Assert.That(saved, Is.Null);
        mGame.RunUntil(() => saved != null, "the save's own answer");
        Assert.That((saved!.pSuccess, ImageData.IsBusy(Type, 0)), Is.EqualTo((true, false)));
    }

    [Test]
    public void APictureThatArrivesAfterItsChildHasLeftIsThereTheNextTime()
    {
        ImageData.SaveImage(Type, 0, Painted(Color.Red), null);
        ImageData.Reset();
        mGame.Run(1);
        ImageData.Init(Type, 20);
        // Waits for the slot as well as for the list, because slot 0 can still be busy when the
        // list is ready.
        mGame.RunUntil(() => ImageData.IsReady(Type) && !ImageData.IsBusy(Type, 0), "the list of pictures");
        Assert.That(ImageData.GetNextFreeSlotIndex(Type), Is.EqualTo(1));
    }

    [Test]
    public void APictureIsStillThereWhenASisterIsRemoved()
    {
        Save(0, Color.Red);
        ImageData.ForgetChild("the sister's id");
        Assert.That(Do(answer => ImageData.LoadImage(Type, 0, answer)).pImage!.GetPixel(5, 5), Is.EqualTo(Color.Red));
    }

    private static Texture Painted(Color color)
    {
        var texture = new Texture(400, 300);
        texture.Pixels.Fill(color);
        texture.Apply();
        return texture;
    }

    private void Open()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ", mFolder);
        ImageData.Init(Type, 20);
        mGame.RunUntil(() => ImageData.IsReady(Type), "the list of pictures");
    }

    private ImageResult Save(int slot, Color color) =>
        Do(answer => ImageData.SaveImage(Type, slot, Painted(color), answer));

    private ImageResult Do(Action<Action<ImageResult>> operation)
    {
        ImageResult? result = null;
        // The answer may come during this call or in a later frame; both work, as the result is
        // only looked at afterwards.
        operation(answer => result = answer);
        mGame.RunUntil(() => result != null, "the answer");
        return result!;
    }
}
