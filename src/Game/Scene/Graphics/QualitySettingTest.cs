namespace DEZidaz;

/// <summary>Developer tool that shows the quality level; T raises it, Y lowers it.</summary>
public class QualitySettingTest : Component
{
    public Text _Text;

    private int mQualityLevel = -1;

    public void OnQualityChanged(int inChange) => Quality.Level += Math.Sign(inChange);

    protected override void Start()
    {
        base.Start();
        Owner.Keep();
    }

    protected override void Update()
    {
        if (Quality.Level != mQualityLevel)
            _Text.Content = Quality.Names[mQualityLevel = Quality.Level];
        if (Inputs.IsReleased(KeyCode.T))
            OnQualityChanged(1);
        if (Inputs.IsReleased(KeyCode.Y))
            OnQualityChanged(-1);
    }
}
