namespace Ironvale.Game;

/// <summary>An external account that the player has signed in to. The id is a secret.</summary>
public sealed record SocialLinkedAccount(string PlatformID, string PlatformString, string UserName);
