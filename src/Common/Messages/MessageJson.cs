using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>How the server reads requests, which anybody may send, and writes responses.</summary>
public static class MessageJson
{
    private const int LONGEST_LIST = 2000;

    private static readonly JsonSerializerOptions s_Requests = CreateRequestOptions();
    private static readonly JsonSerializerOptions s_Responses = CreateResponseOptions();

    /// <summary>Throws <see cref="JsonException"/> with the field's name if one is missing, of the wrong type or too long.</summary>
    public static T Read<T>(JsonElement request)
    {
        CheckLists(request, "request");
        return request.Deserialize<T>(s_Requests) ?? throw new JsonException("The request is null");
    }

    /// <summary>Reads a response that the server has stored.</summary>
    public static T? ReadStored<T>(string response) => JsonSerializer.Deserialize<T>(response, s_Responses);

    public static T? ReadStored<T>(ref Utf8JsonReader response) => JsonSerializer.Deserialize<T>(ref response, s_Responses);

    /// <summary>Null members are omitted, which the game reads as "unchanged".</summary>
    public static string Write(object response) => JsonSerializer.Serialize(response, response.GetType(), s_Responses);

    public static void Write(Utf8JsonWriter writer, object response) =>
        JsonSerializer.Serialize(writer, response, response.GetType(), s_Responses);

    /// <summary>The serializer checks neither the length of lists nor their entries for null.</summary>
    private static void CheckLists(JsonElement value, string name)
    {
        if (value.ValueKind == JsonValueKind.Object)
        {
            foreach (JsonProperty member in value.EnumerateObject())
                CheckLists(member.Value, member.Name);
        }
        else if (value.ValueKind == JsonValueKind.Array)
        {
            if (value.GetArrayLength() > LONGEST_LIST)
                throw new JsonException($"'{name}' is too long");
            foreach (JsonElement entry in value.EnumerateArray())
            {
                if (entry.ValueKind == JsonValueKind.Null)
                    throw new JsonException($"'{name}' has an entry that is null");
                CheckLists(entry, name);
            }
        }
    }

    private static JsonSerializerOptions CreateRequestOptions()
    {
        JsonSerializerOptions options = Json.CreateOptions();
        options.NumberHandling = JsonNumberHandling.Strict;
        options.RespectNullableAnnotations = true;
        options.Converters.Clear();
        options.Converters.Add(new ShortTextConverter());
        options.Converters.Add(new FiniteNumberConverter());
        return options;
    }

    private static JsonSerializerOptions CreateResponseOptions()
    {
        JsonSerializerOptions options = Json.CreateOptions();
        options.DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull;
        return options;
    }
}
