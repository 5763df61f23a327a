namespace DEZidaz.FreePlay;

/// <summary>Last level of free play: each item is a game of one lesson.</summary>
public class UILessonsMenu : UISelectableMenu;
