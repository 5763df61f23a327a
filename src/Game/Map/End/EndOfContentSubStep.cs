namespace DEZidaz.EndOfContent;

/// <summary>Single step at the end of a grade: a film, a dialog or an e-mail.</summary>
[SceneRecord]
public class EndOfContentSubStep
{
    public string _Id = "";

    /// <summary>True if the step ends as soon as it is loaded or sent.</summary>
    public bool _AutoComplete;
    public bool _ShowLoadScreen;

    /// <summary>True if the parents get an e-mail, which is sent once for each child.</summary>
    public bool _SendEmail;

    /// <summary>Path of the template that plays the film.</summary>
    public string _PlayerPath = "";
    public string _VideoURL = "";

    /// <summary>Path of the dialog's template.</summary>
    public string _EndOfContentDB = "";
    public DBInfo _DBInfo = new();
}
