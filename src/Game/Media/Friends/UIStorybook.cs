/*
 * Fills a menu with one entry for each configured book whenever the screen is shown, and launches
 * the story scene for the book that is selected. CreateMenuItems puts the StorybookData into the
 * widget's pData, and OnSelected reads it back from there. FindBook then searches the child's
 * product map, so that Map.Launch gets the matching node, or null if there is none. This screen
 * hides m_UIMyFriends when it appears, and the back button shows it again.
 */
namespace MyFriends;

using DEZidaz;
using DEZidaz.Content;

/// <summary>Screen of the bookshelf: a tap on a book reads it aloud. It offers the books of all school years.</summary>
public class UIStorybook : UI
{
    private const string StoryGame = "Story";

    private UIMyFriends m_UIMyFriends;
    private StorybookConfig m_StorybookConfig;
    private UIMenu m_StorybookMenu;
    private SoundClip? m_Invitation;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Map.pIsMyFriendsMode = false;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // Clearing comes before the check, so the menu is empty while hidden and showing the
        // screen again doesn't list the books twice.
        m_StorybookMenu.ClearChildren();
        if (!newVisible)
        {
            RemoveExclusive();
            Speech.Stop(m_Invitation);
            return;
        }
        m_UIMyFriends.pVisible = false;
        SetExclusive();
        SoundChannel.Play(m_Invitation, Speech.Pool, true);
        foreach (var book in m_StorybookConfig.pStorybooksData)
            CreateMenuItems(book);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton)
            return;
        pVisible = false;
        m_UIMyFriends.pVisible = true;
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (fromUI != m_StorybookMenu || widget == null || widget.pData is not StorybookData book)
            return;
        if (MiniGamesConfig.GetGameData(StoryGame)?._Scene is not { Length: > 0 } scene)
            return;
        // If the book belongs to one of the child's own lessons, it counts there as well.
        Map.Launch(PlayedFrom.Friends, FindBook(UserProductMap.pProductMapData, book.pID), scene);
        // An ID that is already set is kept; the book's own ID only replaces null.
        OrvaloContentManager.pSelectedGameID ??= book.pID;
    }

    private static UserProductMap? FindBook(UserProductMap? node, string skill)
    {
        if (node == null)
            return null;
        if (node.GameName == StoryGame && node.Skill?.Any(one => one.Id == skill) == true)
            return node;
        // Searches depth first. Select is lazy, so FirstOrDefault stops at the first branch with a
        // match; a node without SubGroup gives null.
        return node.SubGroup?.Select(below => FindBook(below, skill)).FirstOrDefault(found => found != null);
    }

    private void CreateMenuItems(StorybookData book)
    {
        var item = m_StorybookMenu.AddWidget(book.pDisplayName);
        item.pText = book.pDisplayName;
        item.pData = book;
        new UrlItemData(
            OrvaloContentManager.GetContentURL(book.pIconPath),
            OrvaloContentManager.GetContentURL(book.pVOPath)
        )
        {
            _Widget = item,
        }.LoadResource();
    }
}
