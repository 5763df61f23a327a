/*
 * Turns a JSON list of places into menu pages and loads the scene of the page that the child
 * confirms. Initialization requests the list; the callback parses it and fills the menu, so until
 * then a click on the visit button finds no place. Enabling makes the dialog exclusive and asks
 * the question, and OnExit undoes both. A click on either button closes the dialog first, then
 * ends in a scene change or in OnDBClosed.
 */
namespace DEZidaz.Pet;

using System.Text.Json;

/// <summary>Dialog for choosing where to play: one place per page, and a button that goes there.</summary>
public class PetPlayEnvironmentSelectionUI : UI
{
    public string m_PlayAreaDataURL = "RS_DATA/PetPlayEnvironmentData_{ProductName}.JSON";
    public UIMenu m_PlayAreaSelectionMenu;
    public UIWidget m_VisitButton;

    /// <summary>Spoken question "where shall we play?".</summary>
    public SoundClip? _WhereVO;

    private List<PetPlayEnvironmentData>? m_PetPlayEnvironmentData;
    private PageFlip? mPageFlip;

    /// <summary>Raised when the dialog closes without a change of scene.</summary>
    public event Action? OnDBClosed;

    /// <summary>
    /// Doesn't raise OnDBClosed itself; OnClick does so afterwards, when listeners find the dialog
    /// already closed.
    /// </summary>
    public void OnExit()
    {
        RemoveExclusive();
        Speech.Stop(_WhereVO);
        Owner.Active = false;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        LoadData();
        mPageFlip = m_PlayAreaSelectionMenu.Get<PageFlip>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SetExclusive();
        Speech.Say(_WhereVO);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_VisitButton)
        {
            OnExit();
            // Pages count from 1 and widgets from 0: page 3 gives index 2. Without a PageFlip, or
            // on page 0, the first widget is used.
            var page = m_PlayAreaSelectionMenu.GetWidgetAt(Math.Max((mPageFlip.OrNull()?.pCurrentPage ?? 1) - 1, 0));
            // An empty menu or a scene key without a configured level counts as staying, so
            // listeners still hear that the dialog closed.
            if (
                page.OrNull()?.pData is PetPlayEnvironmentItem { pPlace: { } place }
                && GameConfig.GetKeyData(place._SceneName) is { } level
            )
                ResourceManager.LoadLevel(level);
            else
                OnDBClosed?.Invoke();
        }
        else if (widget == _BackButton)
        {
            OnExit();
            OnDBClosed?.Invoke();
        }
    }

    private void LoadData()
    {
        if (m_PetPlayEnvironmentData != null)
        {
            FillMenu();
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(true);
        ResourceManager.Load(
            m_PlayAreaDataURL.Replace("{ProductName}", ProductSettings.pInstance?._ProductName),
            Loaded<string>.Then(OnDataLoaded)
        );
    }

    private void OnDataLoaded(string? text)
    {
        // Hidden before parsing, so that malformed data can't leave the loading gear on screen.
        UICursorManager.ShowExclusiveLoadingGear(false);
        try
        {
            // Missing text is read as an empty list and, like a parse failure, ends in the error
            // log without pages.
            m_PetPlayEnvironmentData =
                JsonRecords.Read(text ?? "[]", typeof(List<PetPlayEnvironmentData>)) as List<PetPlayEnvironmentData>;
        }
        catch (JsonException e)
        {
            Log.Exception(e);
        }
        if (m_PetPlayEnvironmentData is { Count: > 0 })
            FillMenu();
        else
            Log.Error("Invalid Data!");
    }

    private void FillMenu()
    {
        // Leaves out places without a configured level and the scene that the child is already in.
        foreach (
            var place in m_PetPlayEnvironmentData!.Where(place =>
                GameConfig.GetKeyData(place._SceneName) is { } level && level != ResourceManager.pCurrentLevel
            )
        )
        {
            var page = m_PlayAreaSelectionMenu.AddWidget(place._SceneName);
            page.pVisible = true;
            page.pState = WidgetState.INTERACTIVE;
            page.pText = place._Description;
            var item = new PetPlayEnvironmentItem(place) { pWidget = page };
            // OnClick reads the chosen place back from here.
            page.pData = item;
            item.LoadResource();
        }
    }
}
