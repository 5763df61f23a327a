namespace DEZidaz.FreePlay;

/// <summary>The last level: each item is a game of one lesson.</summary>
public class UILessonsMenu : UISelectableMenu;
