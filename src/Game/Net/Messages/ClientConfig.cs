namespace Ironvale.Game.PubNubClient;

/// <summary>What a login gives the messaging client.</summary>
public readonly record struct ClientConfig(string UUID, string SubKey, string PubKey, string AuthKey, string ChannelPrefix);
