namespace DEZidaz;

/// <summary>Generic dialog with a picture and a voice-over for the current grade.</summary>
public class UIGenericImageDB : UIGenericDB
{
    public List<DialogBoxInfo> m_DialogBoxInfo;

    protected override void Start()
    {
        var grade = ProductSettingsZVQ.pGrade;
        if (m_DialogBoxInfo.Find(info => info._Grade == grade) is { } content)
        {
            if (_TxtDialog != null)
                _TxtDialog.pTexture = content._Texture;
            SetClip(content._VOClip);
        }
        base.Start();
    }

    /// <summary>Picture and voice-over for one grade.</summary>
    [SceneRecord]
    public class DialogBoxInfo
    {
        public Grade _Grade;
        public Texture? _Texture;
        public SoundClip? _VOClip;
    }
}
