/*
 * Logs a cast by the spell's data id, by which playback looks the spell up again, with its place
 * and yaw.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A spell was cast.</summary>
public sealed class ReplayDataSpell : ReplayDataEvent
{
    public ReplayDataSpell()
    {
    }

    public ReplayDataSpell(BaseSpell spell, int frame)
        : base(spell.GetID(), frame)
    {
        SpellDataID = spell.GetData().GetID();
        Position = new ReplayDataPosition(spell.Transform);
    }

    /// <summary>
    /// Stays INVALID_ID when the JSON lacks the key.
    /// </summary>
    [JsonInclude] public int SpellDataID { get; private set; } = CardData.INVALID_ID;

    [JsonInclude] public ReplayDataPosition Position { get; private set; }
}
