namespace Ironvale;

/// <summary>Protocol constants shared by game and server.</summary>
public static class GameWire
{
    /// <summary>The header that carries the session id after login.</summary>
    public const string SESSION_HEADER = "PHPSESSID";

    /// <summary>The form field that carries the request.</summary>
    public const string FORM_FIELD = "json";

    /// <summary>The request's sequence number; a resent request keeps its number and is not executed twice.</summary>
    public const string MESSAGE_NUMBER = "msgNum";

    /// <summary>The sign-in platforms that an account can be linked to.</summary>
    public const string FIRST_PARTY_PLATFORM = "GP", SOCIAL_PLATFORM = "fb";

    private static readonly string[] s_DefaultKeyPaths =
        [Routes.USER_LOGIN, Routes.USER_CREATE_AND_LOGIN, Routes.SOCIAL_LINK_GET, Routes.SOCIAL_LINK_SET, Routes.GAME_STATUS_GET_LIST];

    /// <summary>These requests need no session: they are encrypted with the installation's key and have no sequence number.</summary>
    public static bool UsesDefaultKey(string path) => s_DefaultKeyPaths.Contains(path);
}
