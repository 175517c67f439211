/*
 * Holds a player's profile; the name is read through PlayerNameConverter, and alliance_id stays -1
 * if absent.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class UserData
{
    public string? alliance_name;

    [JsonConverter(typeof(PlayerNameConverter))]
    public string? name;
    public int trophies;
    public int exp;
    public int alliance_id = -1;
}
