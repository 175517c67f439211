/*
 * The static openers and the authored buttons both address a link by its index in s_Tunables,
 * whose key leads to the address in the tunable database. The order of the keys, the numbers in
 * the openers and the order of Buttons must therefore stay in step.
 */
namespace Ironvale.Game;

/// <summary>Links to the game's community pages. A link whose address is not configured is hidden.</summary>
public sealed class NewsSocialButtons : Behaviour, ScrollBox2ListItem
{
    private static readonly string[] s_Tunables =
        ["SocialLink_Facebook", "SocialLink_Instagram", "SocialLink_Twitter", "SocialLink_Youtube", "SocialLink_Forums"];

    /// <summary>In the order of the tunables.</summary>
    [Authored] public SceneObject[] Buttons { get; private set; } = [];

    public static bool HasLinks => Enumerable.Range(0, s_Tunables.Length).Any(static link => GetAddress(link).Length > 0);

    public static void OpenFacebook() => Open(0);

    public static void OpenInstagram() => Open(1);

    public static void OpenTwitter() => Open(2);

    public static void OpenYoutube() => Open(3);

    public static void OpenForums() => Open(4);

    protected override void WhenCreated()
    {
        // Buttons may hold no more entries than s_Tunables, as a further one would index past the
        // keys.
        foreach ((int link, SceneObject button) in Buttons.Index())
            button.Active = GetAddress(link).Length > 0;
    }

    private static string GetAddress(int link) => GlobalTunableDB.Instance.GetString(s_Tunables[link]);

    private static void Open(int link)
    {
        if (GetAddress(link) is { Length: > 0 } address)
            App.OpenUrl(address);
    }
}
