namespace DEZidaz;

/// <summary>Banner widget for a new star or trophy of an achievement.</summary>
public class UIAchievementNotificationWidget : UIWidget
{
    public UIWidget m_Icon;
    public UIWidget m_TxtDescWidget;
    public UIWidget m_Trophy;

    /// <summary>One star per level; the newest one pops up.</summary>
    public UIWidget[] m_Stars = [];
    public SceneObject m_StarRow;
    public Color m_StarAchievedColor = new(0, 1, 0, 1);
    public Color m_TrophyAchievedColor = new(1, 235 / 255f, 4 / 255f, 1);

    /// <summary>True once all pictures have loaded or failed.</summary>
    public bool pIsReady { get; private set; }

    public bool pIsTrophy { get; private set; }

    public virtual void SetupNotificationWidget(MessageInfo inMessage, bool inIsTrophy, int inAchievementInfoID)
    {
        SetTaggedParsedMessage(inMessage);
        var group = AchievementManager.FindAchievementTaskGroupID(inAchievementInfoID);
        pData = group;
        pIsTrophy = inIsTrophy;
        pColor = inIsTrophy ? m_TrophyAchievedColor : m_StarAchievedColor;
        m_StarRow.Active = !inIsTrophy;
        m_Trophy.pVisible = inIsTrophy;
        if (AchievementManager.FindAchievementTitleInfo(group) is not { } title)
            return;
        m_Icon.pSprite = Library.Load<Sprite>(title._Icon);
        if (inIsTrophy)
            ItemData.Load(title._TrophyRewardItemID, (_, item, _) => ShowTrophy(item), null);
        else
            LoadIcon(inMessage.MemberImageUrl);
    }

    public void SetTaggedParsedMessage(MessageInfo inMessage)
    {
        var lines = TaggedMessageHelper.Match(inMessage.MemberMessage);
        m_TxtDescWidget.pText = $"{lines.GetValueOrDefault("Line1")}  {lines.GetValueOrDefault("Line2")}".Trim();
    }

    /// <summary>Shows the stars earned so far: at least one, since the banner announces it.</summary>
    /// <param name="later">Number of stars that later banners announce; the last star is the trophy.</param>
    public void CountStars(int later)
    {
        var stars = Math.Max((AchievementManager.FindAchievementTitleInfo((int)pData!)?.pStars ?? 0) - later, 1);
        for (var level = 0; level < m_Stars.Length; level++)
            m_Stars[level].pVisible = level < stars;
    }

    /// <summary>Pops up the newest star, or the trophy.</summary>
    public void Celebrate()
    {
        var newest = pIsTrophy ? m_Trophy : Array.FindLast(m_Stars, star => star.pVisible);
        if (newest != null)
            Tween.Tween.ScaleTo(
                newest.Owner,
                Vector3.Zero,
                Vector3.One,
                new Tween.TweenParam(.5f, Tween.EaseType.EaseOutBack)
            );
    }

    // A picture that fails to load doesn't hold up the banner.
    private void LoadIcon(string? address)
    {
        if (string.IsNullOrEmpty(address))
            pIsReady = true;
        else
            MessageAsset.Load<Texture>(address, "Error!!! downloading item ICON", OnIconLoaded);
    }

    private void OnIconLoaded(Texture? picture)
    {
        if (this == null)
            return;
        if (picture != null)
            m_Icon.pSprite = Utilities.ToSprite(picture, new Vector2(.5f, .5f));
        pIsReady = true;
    }

    private void ShowTrophy(ItemData? trophy)
    {
        if (this == null)
            return;
        if (trophy?.IconName is { Length: > 0 } picture)
            new TrophyPicture(picture) { pWidget = m_Trophy }.LoadResource();
        pIsReady = true;
    }
}
