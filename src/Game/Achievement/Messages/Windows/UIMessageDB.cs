namespace DEZidaz;

/// <summary>Message dialog for children who can't read: a large picture, a voice-over and one button.</summary>
public class UIMessageDB : UIGenericDB
{
    /// <summary>Widgets for the pictures that a message brings; each stays hidden without its own.</summary>
    public UIWidget[] _Pictures = [];

    /// <summary>Color of the mask over everything behind the dialog.</summary>
    public Color _MaskColor = new(.5f, .5f, .5f, .5f);

    public override void SetExclusive() => SetExclusive(_MaskColor);

    public void ShowPictures(Texture?[] pictures)
    {
        for (var i = 0; i < Math.Min(_Pictures.Length, pictures.Length); i++)
            if (pictures[i] != null)
            {
                _Pictures[i].pTexture = pictures[i];
                _Pictures[i].pVisible = true;
            }
    }
}
