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
        [Routes.USER_LOGIN, Routes.USER_CREATE_AND_LOGIN, Routes.SOCIAL_LINK_GET, Routes.SOCIAL_LINK_SET, Routes.GAME_STATUS_GET_LIST];

    /// <summary>These requests need no session: they are encrypted with the key of the installation and have no number.</summary>
    public static bool UsesDefaultKey(string path) => s_DefaultKeyPaths.Contains(path);
}
