namespace DEZidaz.EndOfContent;

/// <summary>A dialog at the end of all lessons; closing it leads on.</summary>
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
