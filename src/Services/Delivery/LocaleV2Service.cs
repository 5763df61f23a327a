namespace Zidaz.Services;

/// <summary>Localization service. Its reply is empty: English is the only language so far, and the game has those texts itself.</summary>
public sealed class LocaleV2Service : Service
{
    public override string Path => "/ItemStoreMission/V2/LocaleWebService.asmx/";

    [Call(AllowsAnonymous = true)]
    public object? GetLocaleData(Call call) => null;
}
