using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Covers the hidden areas with a bank of mist, which withdraws from those that the radar has cleared since the player's last visit.</summary>
public sealed class MapMist : Behaviour
{
    private const float LIFT_SECONDS = 1.8f;

    /// <summary>Before the first visit even the headquarters is covered.</summary>
    private const int NEVER_SEEN = -2;

    protected override void WhenStarted() => Run(Gather());

    /// <summary>The radar shows land a level ahead, but not what stands on it.</summary>
    internal static bool IsCovered(WorldArea area, int radarLevel) => area.Data.m_AreaRadarLvl > radarLevel + (area.IsCampaignRegion ? 0 : 1);

    private static HashSet<Hex> FindCovered(WorldMapManager map, int radarLevel) =>
        FindCells(map.GetAreas().Where(area => IsCovered(area, radarLevel)));

    private static HashSet<Hex> FindCells(IEnumerable<WorldArea> areas) =>
        [.. areas.Select(static area => Hex.Near(Util.Vector3To2(area.GetTransform().Position)))];

    private IEnumerator Gather()
    {
        yield return Wait.Until(static () => WorldMapManager.Get() is { IsPostLoad: true });
        WorldMapManager map = WorldMapManager.Get()!;
        string key = $"MapRadarSeen{PlayerWallet.Get()!.GetPlayerFaction()}";
        int seen = Prefs.GetInt(key, NEVER_SEEN);
        Prefs.SetInt(key, map.GetRadarLevel());
        if (!HomeIsland.IsDressed)
            yield break;

        HashSet<Hex> land = FindCells(map.GetAreas()), covered = FindCovered(map, map.GetRadarLevel());
        AddBank(covered, land);

        // All plants appear at once, still under the mist, because their shadows are drawn anew whenever some do.
        Object.GetAbove<MapScenery>()?.HidePlants(covered.Contains);
        HashSet<Hex> cleared = [.. FindCovered(map, seen).Except(covered)];
        if (cleared.Count == 0)
            yield break;
        MistBank leaving = AddBank(cleared, land);
        for (float share = 0; share < 1; share += Time.Step / LIFT_SECONDS)
        {
            leaving.Lifted = share;
            yield return null;
        }

        World.Destroy(leaving.Object);
    }

    private MistBank AddBank(HashSet<Hex> covered, HashSet<Hex> land)
    {
        MistBank bank = World.Create("Bank", Transform).Add<MistBank>();
        bank.Cover(new MistCover(covered, land));
        return bank;
    }
}
