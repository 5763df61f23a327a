namespace DEZidaz;

/// <summary>Chooses the login and registration pages that fit the screen's aspect ratio.</summary>
public class LoginRegistrationUIActivator : AspectBasedObjectActivator
{
    public UILoginRegisterCommon? m_UILoginRegisterCommon;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (m_UILoginRegisterCommon == null)
            return;
        foreach (var page in new UI?[] { m_UILoginRegisterCommon._UILogin, m_UILoginRegisterCommon._UIRegister })
            if (page != null)
                page.Owner.Active = true;
    }

    protected override void OnObjectActivated(SceneObject activatedObject)
    {
        base.OnObjectActivated(activatedObject);
        if (m_UILoginRegisterCommon == null)
            return;
        if (Get<UI>() is UILogin login)
            m_UILoginRegisterCommon._UILogin = login;
        else if (Get<UI>() is UIRegister register)
            m_UILoginRegisterCommon._UIRegister = register;
    }
}
