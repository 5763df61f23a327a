namespace DEZidaz;

public class ProductSettingsZVQ : ProductSettings
{
    public Grade _Grade;
}
