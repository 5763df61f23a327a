namespace ZVQMiniGames.Calendar;

/// <summary>Widget for a date, the name of a day or a sticker, whether on the calendar, in the tray or being dragged.</summary>
public class CalendarItem : UIWidget
{
    private const string FlashAnimation = "Flash";

    public UIWidget? m_Text;
    public UIWidget? m_Icon;

    /// <summary>Faint preview of the item that belongs here.</summary>
    public UIWidget? m_ShadowWidget;
    public UIWidget? m_FlashWidget;
    public CalendarItemType _Type;

    /// <summary>The right content: a date from 1 to 31, or a day of the week from 0 (Sunday) to 6.</summary>
    [NotInScene]
    public int pActualContent { get; set; }

    /// <summary>The content that the child has put here.</summary>
    [NotInScene]
    public int pCurrentContent { get; set; }

    /// <summary>Number left in the tray; negative if unlimited.</summary>
    [NotInScene]
    public int pUseCount { get; set; }

    public override string pText
    {
        get => m_Text == null ? "" : m_Text.pText;
        set
        {
            if (m_Text != null)
                m_Text.pText = value;
            else
                ZVDebug.Log(Owner.Name);
        }
    }

    [NotInScene]
    public Texture? pIcon
    {
        get => m_Icon == null || m_Icon._RawImageBackground == null ? null : m_Icon.pTexture;
        set
        {
            if (m_Icon == null || m_Icon._RawImageBackground == null)
                ZVDebug.LogError("RawImageBackground is not set");
            else
            {
                m_Icon.pTexture = value;
                m_Icon.pTextureColor = value == null ? Color.Clear : Color.White;
            }
        }
    }

    /// <summary>Font size of the text, or -1 if there is none.</summary>
    [NotInScene]
    public int pTextFontSize
    {
        get => m_Text == null || m_Text._Text == null ? -1 : m_Text._Text.Size;
        set
        {
            if (m_Text != null && m_Text._Text != null)
                m_Text._Text.Size = value;
        }
    }

    /// <summary>Sets the item up as a date or the name of a day.</summary>
    public void DoSetup(string name, int val, CalendarItemType type, int useCount)
    {
        Owner.Name = name;
        SetActive(m_Icon, false);
        pText = name;
        if (m_ShadowWidget != null)
            m_ShadowWidget.pText = name;
        pActualContent = pCurrentContent = val;
        SetUp(type, useCount);
    }

    /// <summary>Sets the item up as a sticker.</summary>
    public void DoSetup(Texture? icon, CalendarItemType type, int useCount)
    {
        pText = "";
        SetActive(m_Text, false);
        pIcon = icon;
        SetActive(m_Icon, true);
        SetUp(type, useCount);
    }

    /// <summary>Shows the content of another item.</summary>
    public void UpdateDisplayContent(CalendarItem item, GameMode mode)
    {
        if (mode == GameMode.QA)
        {
            pIcon = item.pIcon;
            SetActive(m_Icon, true);
            SetActive(m_Text, false);
            pData = item.pData;
        }
        else if (mode == GameMode.Build)
        {
            if (m_ShadowWidget != null)
                m_ShadowWidget.pVisible = false;
            if (m_Text != null)
                m_Text.pVisible = true;
            pText = item.pText;
            pCurrentContent = item.pActualContent;
        }
    }

    public void DisplayShadow(bool show)
    {
        if (m_ShadowWidget != null)
            m_ShadowWidget.pVisible = show;
        if (show)
            pVisible = true;
        if (m_Text != null)
            m_Text.pVisible = !show;
    }

    /// <summary>Adds one to the number left in the tray, or takes one away. At zero the item's slot is disabled.</summary>
    public void UpdateUseCount(bool increase)
    {
        pUseCount += increase ? 1 : -1;
        if (FindWidget("Counter") is { } counter)
            counter.pText = $"{pUseCount}";
        if (pParentWidget == null)
            return;
        pParentWidget.pState = pUseCount == 0 ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (increase)
            pParentWidget.Owner.Active = true;
    }

    /// <summary>Copies another item, in order to be dragged in its place.</summary>
    public void CreateFrom(CalendarItem item, GameMode mode)
    {
        var rect = pRectTransform!;
        var other = item.pRectTransform!;
        rect.AnchorMin = new Vector2(.5f);
        rect.AnchorMax = new Vector2(.5f);
        pPosition = item.pPosition;
        pSize = other.Size;
        pActualContent = item.pActualContent;
        pCurrentContent = item.pCurrentContent;
        _Type = item._Type;
        var isText = mode == GameMode.Build;
        SetActive(m_Text, isText);
        SetActive(m_Icon, !isText);
        if (isText)
        {
            pTextFontSize = item.pTextFontSize;
            pText = item.pText;
            return;
        }
        pIcon = item.pIcon;
        pData = item.pData;
    }

    public bool IsContentAlreadyFilled(GameMode mode) =>
        pVisible
        && mode switch
        {
            GameMode.QA => m_Icon != null && m_Icon.Owner.Active && m_Icon.pVisible,
            GameMode.Build => m_Text != null && m_Text.pVisible && pText.Length > 0,
            _ => false,
        };

    public void Clear(GameMode mode)
    {
        if (mode != GameMode.Build)
        {
            ClearSticker();
            return;
        }
        pVisible = false;
        pText = Owner.Name;
    }

    public void ClearSticker()
    {
        pIcon = null;
        SetActive(m_Icon, false);
        SetActive(m_Text, true);
        pData = null;
    }

    public void Flash(bool flash)
    {
        if (m_FlashWidget == null || m_FlashWidget.pAnim2D == null)
            return;
        m_FlashWidget.pVisible = flash;
        if (flash)
            m_FlashWidget.pAnim2D.Play(FlashAnimation);
        else
            m_FlashWidget.pAnim2D.Stop(FlashAnimation);
    }

    private static void SetActive(UIWidget? part, bool isActive)
    {
        if (part != null)
            part.Owner.Active = part.pVisible = isActive;
    }

    private void SetUp(CalendarItemType type, int useCount)
    {
        _Type = type;
        pUseCount = useCount;
        pLocalPosition = Vector3.Zero;
        pLocalScale = Vector3.One;
    }
}
