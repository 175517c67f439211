using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>A message and the time the service received it.</summary>
public readonly record struct MessageItem(string Channel, long Token, JsonElement Payload);
