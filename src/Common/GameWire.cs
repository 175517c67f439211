namespace Ironvale;

/// <summary>The names that game and server use for the same things on the wire.</summary>
public static class GameWire
{
    /// <summary>The header that carries the id of the session after the login.</summary>
    public const string SESSION_HEADER = "PHPSESSID";

    /// <summary>The one field of the form in which a request travels.</summary>
    public const string FORM_FIELD = "json";

    /// <summary>Counts requests up; a request that is sent again keeps its number and is not done again.</summary>
    public const string MESSAGE_NUMBER = "msgNum";

    private static readonly string[] s_DefaultKeyPaths =
        ["/user/login", "/user/createAndLogin", "/social_link/get", "/social_link/set", "/game_status/get_list"];

    /// <summary>These requests need no session: they are encrypted with the key of the installation and have no number.</summary>
    public static bool UsesDefaultKey(string path) => s_DefaultKeyPaths.Contains(path);
}
