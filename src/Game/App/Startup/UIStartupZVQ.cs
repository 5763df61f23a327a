namespace DEZidaz;

/// <summary>First screen of the program, with the title picture of the current grade.</summary>
public class UIStartupZVQ : UIStartup
{
    public string _GradeTextureNamePrefix = "TitleScreen_";
    public UIWidget? _BackgroundWidget;

    protected override void Start()
    {
        base.Start();
        if (_BackgroundWidget == null)
            return;
        var grade = ProductSettingsZVQ.pGrade;
        if (Library.Load<Sprite>(_GradeTextureNamePrefix + grade) is { } title)
            _BackgroundWidget.pSprite = title;
    }
}
