namespace Zidaz;

/// <summary>A line of text that can be edited, with caret, selection and composition. The caret is an object: the first child of the text's parent.</summary>
public class TextField : Selectable, IPointerClick
{
    /// <summary>Shows what is typed.</summary>
    public Text? Shown { get; set; }

    /// <summary>Seen while the field is empty.</summary>
    public Graphic? Placeholder { get; set; }

    [NotInScene]
    public string Content { get; set; } = "";

    public bool IsPassword { get; set; }

    /// <summary>0 for any number.</summary>
    public int MostCharacters { get; set; }

    /// <summary>Takes each typed character (text so far, place, character) and gives back what is written; '\0' drops it.</summary>
    public Func<string, int, char, char>? Check;

    /// <summary>At every real change, also by code.</summary>
    public event Action<string>? Changed;

    /// <summary>On Return, on lost focus and when deselected.</summary>
    public event Action<string>? Edited;

    public bool IsEditing { get; private set; }

    /// <summary>A tap, or a click made by code, starts the editing.</summary>
    public virtual void OnPointerClick(PointerEvent e) => throw new NotImplementedException();

    public void Deselect() => throw new NotImplementedException();

    public void CaretToEnd() => throw new NotImplementedException();

    private protected void TellChanged() => Changed?.Invoke(Content);

    private protected void TellEdited() => Edited?.Invoke(Content);
}
