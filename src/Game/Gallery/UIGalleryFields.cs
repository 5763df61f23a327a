namespace DEZidaz;

/// <summary>Gallery page with text fields and a drop-down list, from which a greeting is composed.</summary>
public class UIGalleryFields : UI
{
    public Sprite[] _Pets;
    public UIDropDown _Pet;
    public UIWidget _Greeting;
    public UIWidget _PetPicture;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var pet in _Pets)
        {
            var row = (UIButton)_Pet._Menu!.AddWidget(pet.Name);
            row.pIconSprite = pet;
            row.pText = pet.Name;
        }
    }

    protected override void OnValueChanged(UIEditBox editBox, string text)
    {
        base.OnValueChanged(editBox, text);
        Greet();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget is UIButton row)
            _PetPicture.pSprite = row.pIconSprite;
        Greet();
    }

    private void Greet()
    {
        var name = FindWidget("TxtName")!.pText;
        var age = FindWidget("TxtAge")!.pText;
        _Greeting.pText =
            (name.Length > 0 ? $"Hello, {name}!" : "Hello! What's your name?")
            + (age.Length > 0 ? $" You are {age}." : "");
    }
}
