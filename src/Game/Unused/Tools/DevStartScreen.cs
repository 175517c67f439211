namespace Ironvale.Game.Developer;

/// <summary>The stored settings of a developer start. The command line and the scene <see cref="Switches"/> take the place of its controls.</summary>
/// <remarks>Unused: without a screen; the program's options do the same.</remarks>
public static class DevStartScreen
{
    private const string DEV_CREATE_ACCOUNT_JSON_KEY = "DevCreateAccountHQLevel";

    /// <summary>Always reads false: only the command line chooses the server.</summary>
    public static bool UseLocalServer
    {
        get => false;
        set => Prefs.SetInt("USE_LOCAL_SERVER", value ? 1 : 0);
    }

    public static bool TryGetDevCreateAccountJSON(out string? json) =>
        (json = Prefs.Has(DEV_CREATE_ACCOUNT_JSON_KEY) ? Prefs.GetText(DEV_CREATE_ACCOUNT_JSON_KEY) : null) != null;
}
