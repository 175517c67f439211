/*
 * Adds damage and kill lists to the common result; deserialization fails without pvpID or node.
 */
namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.PVP_FINISH_PVP"/>.</summary>
public class PvpResults : BattleResult
{
    public required int pvpID;
    public required string node;
    public List<UnitDamageDealtInfo> damageInfo = [];
    public List<UnitKillCountInfo> killCountInfo = [];
}
