namespace Zidaz.Services;

/// <summary>Translated texts. There is one language so far, whose texts the game carries itself.</summary>
public sealed class LocaleV2Service : Service
{
    public override string Path => "/ItemStoreMission/V2/LocaleWebService.asmx/";

    [Call(Open = true)]
    public object? GetLocaleData(Call call) => null;
}
