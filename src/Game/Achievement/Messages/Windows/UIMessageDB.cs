namespace DEZidaz;

/// <summary>The window of a message for somebody who can't read: a large picture, a voice, and one button.</summary>
public class UIMessageDB : UIGenericDB
{
    /// <summary>Pictures that a message brings; each stays hidden without its own.</summary>
    public UIWidget[] _Pictures = [];

    /// <summary>Lies over all that is behind it.</summary>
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
