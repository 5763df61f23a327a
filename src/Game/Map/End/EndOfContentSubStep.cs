namespace DEZidaz.EndOfContent;

/// <summary>A film, a dialog or a mail.</summary>
[SceneRecord]
public class EndOfContentSubStep
{
    public string _Id = "";

    /// <summary>Ends as soon as it is loaded or sent.</summary>
    public bool _AutoComplete;
    public bool _ShowLoadScreen;

    /// <summary>Tells the parents, once for each child.</summary>
    public bool _SendEmail;

    /// <summary>The template that plays the film.</summary>
    public string _PlayerPath = "";
    public string _VideoURL = "";

    /// <summary>The dialog's template.</summary>
    public string _EndOfContentDB = "";
    public DBInfo _DBInfo = new();
}
