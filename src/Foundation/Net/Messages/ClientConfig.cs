namespace Ironvale.Game.PubNubClient;

/// <summary>The messaging credentials from a login.</summary>
public readonly record struct ClientConfig(string UUID, string SubKey, string PubKey, string AuthKey, string ChannelPrefix);
