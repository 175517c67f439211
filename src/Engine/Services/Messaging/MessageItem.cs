using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>A message with the time at which the service took it.</summary>
public readonly record struct MessageItem(string Channel, long Token, JsonElement Payload);
