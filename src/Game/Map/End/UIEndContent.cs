namespace DEZidaz.EndOfContent;

/// <summary>Dialog at the end of all lessons. Closing it starts the next step.</summary>
public class UIEndContent : UIGenericDB
{
    public void InitContent(DBInfo info)
    {
        SetDestroyOnClick(false);
        foreach (var name in info._ActivateObjects)
            if (Owner.FindBelow(name) is { } widget)
                widget.Active = true;
        info._AudioClip?.Play(Owner);
    }

    public virtual void OnDBClose()
    {
        EndContentManager.OnStepComplete();
        Destroy(Owner);
    }
}
