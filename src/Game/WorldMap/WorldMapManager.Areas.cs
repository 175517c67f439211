/*
 * Fills the world map from the cached server state and takes in single nodes. Initialize derives a
 * state for each area from the radar level, lets unlocked areas override it, then places the
 * headquarters, the server's nodes and the camps, and ends with the models of empty areas and the
 * signs on clouds. The steps read states and items that earlier ones set, so their order matters.
 * Whatever takes an area goes through Occupy, which updates item, state, marker, model and
 * m_BaseCount together.
 */
using State = Ironvale.Game.WorldArea.State;

namespace Ironvale.Game;

/// <summary>Gives every area its state, item, marker and model.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>Of two areas whose clouds touch, in metres.</summary>
    private const float NEIGHBOUR_DISTANCE = 2.2f * HEX_HALF_WIDTH;

    /// <summary>How many radar levels ahead are named on clouds, and how far from each other the same one is, in metres.</summary>
    private const int SIGNED_LEVELS = 2;
    private const float SIGN_DISTANCE = 12;

    /// <summary>Places a camp, a challenge or a player. A record that can't be used changes nothing.</summary>
    public void AddNodeFromServer(MapNode record)
    {
        // Only the last character changes: "x_3" is looked up as "x_1". A name that ends in '1' or
        // '0' stays as it is.
        if (record.node is [.., > '1'])
        {
            Log.Warning("WorldMapManager.AddNodeFromServer() Converting old node to new node " + record.node);
            record.node = record.node[..^1] + '1';
        }

        // An occupied node keeps its item, so an opponent can be replaced only after Node.Item has
        // been set to null.
        if (GetNode(record.node) is not { } node)
            Log.Error("WorldMapManager.AddNodeFromServer() Cannot find locator for node " + record.node);
        else if (node.Item != null)
            Log.Warning("WorldMapManager.AddNodeFromServer() Duplicate node " + record.node);
        else if (CreateItem(node.Data, record) is { } item)
            Occupy(m_Areas[node.Data.m_AreaID], item);
    }

    /// <summary>
    /// Null means that Refuse has logged the reason, and the caller then leaves the area untouched.
    /// </summary>
    private static WorldMapItem? CreateItem(MapNodeData row, MapNode record) => record.oppType switch
    {
        "camp" => PveMapDB.Get(record.oppID) is { } camp
            ? new WorldMapCampNode(row, camp)
            : Refuse("Cannot find Campaign data " + record.oppID),
        "pve" => PveMapDB.Get(record.oppID) is { } map
            ? new WorldMapPVENode(row, map, record)
            : Refuse("Cannot find PVE data " + record.oppID),
        "pvp" => record.oppData != null ? new WorldMapPVPNode(row, record) : Refuse("No PvP opponent info " + record.oppID),
        _ => Refuse("Unrecognized node type " + record.oppType),
    };

    private static WorldMapItem? Refuse(string reason)
    {
        Log.Error("WorldMapManager.AddNodeFromServer() " + reason);
        return null;
    }

    private void Initialize()
    {
        if (m_Response is not { } state)
        {
            Log.Error("Initialize is failed because cached m_Response is null");
            return;
        }

        foreach (WorldArea area in GetAreas())
            ApplyRadarLevel(area);
        // Runs after the radar levels, which would overwrite the unlocked state, and before any
        // item is placed, because unlocking would reset the state that Occupy sets.
        foreach (int areaID in state.unlockedAreas?.Values.ToArray() ?? [])
            UnlockAreaInternal(areaID);
        PlaceHeadquarters();
        // Added nodes come first, so they win when an existing one names the same node.
        foreach (MapNode record in (MapNode[])[.. state.addedNodes ?? [], .. state.existingNodes ?? []])
            AddNodeFromServer(record);
        // Camps enter only areas that are still Unlocked, so this needs the unlocks above and
        // passes over land that a server record has taken.
        UpdateCampaigns();
        // Occupied areas got their model in Occupy.
        foreach (WorldArea area in GetAreas().Where(static area => area.Node.Item == null))
            PlaceModel(area);
        MarkClouds();
    }

    /// <summary>
    /// Lets the banks of clouds that lift next say which radar level clears the first of them. Many more signs would hide the sea.
    /// </summary>
    private void MarkClouds()
    {
        List<WorldArea> signs = [.. FindCloudSigns().OrderBy(static area => area.Data.m_AreaRadarLvl)], shown = [];
        // Counts distinct levels that occur, not consecutive ones. With signs at levels 4, 4, 6
        // and 9, levels 4 and 6 are kept and 9 gets no marker.
        int[] next = [.. signs.Select(static area => area.Data.m_AreaRadarLvl).Distinct().Take(SIGNED_LEVELS)];
        foreach (WorldArea area in signs.Where(area => next.Contains(area.Data.m_AreaRadarLvl)))
        {
            // Only signs of the same level keep their distance. Two different levels may stand
            // side by side.
            if (shown.Exists(other => other.Data.m_AreaRadarLvl == area.Data.m_AreaRadarLvl && GetDistance(other, area) < SIGN_DISTANCE))
                continue;
            shown.Add(area);
            WorldMapHUDManager.Get()?.AddWorldMarker(area);
        }
    }

    private static float GetDistance(WorldArea one, WorldArea other) =>
        Vector3.Distance(one.GetTransform().Position, other.GetTransform().Position);

    /// <summary>Returns an area of each bank of clouds, of those that are cleared first.</summary>
    private IEnumerable<WorldArea> FindCloudSigns()
    {
        // TakeBank removes at least one area from this list on each pass, which ends the loop.
        List<WorldArea> covered = [.. GetAreas().Where(area => MapMist.IsCovered(area, m_RadarLevel))];
        while (covered.Count > 0)
        {
            List<WorldArea> bank = TakeBank(covered);
            int level = bank.Min(static area => area.Data.m_AreaRadarLvl);
            // ApplyRadarLevel has already put a marker on the campaign area of such a bank, so a
            // sign would repeat it.
            if (level == m_RadarLevel + 1 && bank.Exists(static area => area.GetState() == State.NextUnlockable && area.IsCampaignRegion))
                continue;
            // The middle is that of the whole bank, but the sign goes to the nearest area of the
            // lowest level. One exists, since that level was taken from the bank.
            Vector3 middle = bank.Aggregate(Vector3.Zero, static (sum, area) => sum + area.GetTransform().Position) / bank.Count;
            yield return bank.Where(area => area.Data.m_AreaRadarLvl == level)
                .MinBy(area => Vector3.Distance(area.GetTransform().Position, middle))!;
        }
    }

    /// <summary>Removes an area with all that are connected to it.</summary>
    private static List<WorldArea> TakeBank(List<WorldArea> areas)
    {
        List<WorldArea> bank = [areas[0]];
        areas.RemoveAt(0);
        // The bank grows while it is walked, so neighbours of neighbours are found too. If A
        // touches only B, and B touches C, the first pass adds B and the second C.
        for (int i = 0; i < bank.Count; i++)
        {
            Vector3 place = bank[i].GetTransform().Position;
            // Copies before removing. The other way round, the neighbours would be lost to both
            // lists.
            bank.AddRange(areas.FindAll(IsBeside));
            areas.RemoveAll(IsBeside);

            bool IsBeside(WorldArea other) => Vector3.Distance(other.GetTransform().Position, place) < NEIGHBOUR_DISTANCE;
        }

        return bank;
    }

    private void ApplyRadarLevel(WorldArea area)
    {
        MapAreaData data = area.Data;
        // At radar level 5, an area of level 6 is NextUnlockable and one of level 7 Hidden. One of
        // level 5 or less is Unlockable if it has a cost or depends on another area, else
        // Unlocked.
        State state = (data.m_AreaRadarLvl - m_RadarLevel) switch
        {
            1 => State.NextUnlockable,
            > 1 => State.Hidden,
            _ => data.m_AreaUnlockCost > 0 || data.m_AreaUnlockDependency > 0 ? State.Unlockable : State.Unlocked,
        };
        area.SetState(state);
        // Areas that depend on another get no marker when Unlockable, as the area they depend on
        // stands for the group.
        if (state == State.NextUnlockable ? area.IsCampaignRegion : state == State.Unlockable && data.m_AreaUnlockDependency == 0)
            WorldMapHUDManager.Get()?.AddWorldMarker(area);
    }

    private void UnlockAreaInternal(int areaID)
    {
        if (GetArea(areaID) is not { } area)
        {
            Log.Error("WorldMapManager.UnlockAreaInternal() Invalid area " + areaID);
            return;
        }

        area.SetState(State.Unlocked);
        // Occupy takes one off this count again when an opponent moves in.
        if (area.IsPvpRegion)
            m_BaseCount++;
        WorldMapHUDManager.Get()?.RemoveMarker(area);
        // Dependents open with their leader and need no entry of their own in the server's list.
        foreach (WorldArea dependent in GetDependents(area))
            dependent.SetState(State.Unlocked);
    }

    /// <summary>
    /// Evaluated lazily, but it filters by table data alone, so callers may change states while
    /// they loop.
    /// </summary>
    private IEnumerable<WorldArea> GetDependents(WorldArea leader) =>
        GetAreas().Where(area => area.Data.m_AreaUnlockDependency == leader.Data.m_AreaID);

    private void PlaceHeadquarters()
    {
        // Does nothing if the area is missing or already holds an item.
        if (GetArea(BASE_AREA_ID) is not { Node.Item: null } home)
            return;
        Occupy(home, new WorldMapHQNode(PlayerWallet.Get()!.GetPlayerName(), m_RadarLevel));
        Shader.SetGlobal("_MapPulsePosition", home.GetTransform().Position);
    }

    /// <summary>
    /// The player's opponents are the campaign rows of the other faction. Table order is kept, and
    /// callers rely on it to find the first camp.
    /// </summary>
    private static IEnumerable<PveMapData> GetCamps()
    {
        Faction own = PlayerWallet.Get()!.GetPlayerFaction();
        return PveMapDB.GetValues().Where(map => map.m_Type == PveMapType.Campaign && map.m_Faction != own);
    }

    /// <summary>The first row in table order takes an area.</summary>
    private void UpdateCampaigns()
    {
        // Occupy turns an area from Unlocked to Campaign, so a later row for the same area fails
        // the state check below. That is how the first row wins.
        foreach (PveMapData camp in GetCamps())
        {
            if (MapNodeDB.Get(camp.m_NodeID) is not { } row)
            {
                Log.Error($"WorldMapManager.AddCampaigns() No node {camp.m_NodeID} for campaign {camp.m_ID}");
            }
            else if (GetArea(row.m_AreaID)?.GetState() == State.Unlocked)
            {
                Log.Info($"[WorldMapManager] Adding Map battle with id: {camp.m_ID} and complete id: {camp.m_CompleteID}");
                AddNodeFromServer(new MapNode { oppType = "camp", oppID = camp.m_ID, node = camp.m_NodeID });
            }
        }
    }

    private void Occupy(WorldArea area, WorldMapItem item)
    {
        State state = item switch
        {
            WorldMapHQNode => State.HQ,
            WorldMapCampNode => State.Campaign,
            _ => State.Invasion,
        };

        // An area whose opponent is replaced was already lost.
        if (state == State.Invasion && area.GetState() != State.Invasion)
            m_BaseCount--;
        // The item is set before the state, because SetState picks material and presence by the
        // item. PlaceModel reads both and comes last. The count above compares with the old state,
        // so it must stay ahead of SetState.
        area.Node.Item = item;
        area.SetState(state);
        WorldMapHUDManager.Get()?.AddWorldMarker(area);
        PlaceModel(area);
    }

    private void PlaceModel(WorldArea area)
    {
        // Clears the place first, so the method can be repeated after a change of state. The array
        // is a copy, which keeps the loop independent of the children being destroyed.
        foreach (Transform old in area.Node.Transform.Children.ToArray())
            World.Destroy(old.Object);
        // Null leaves the place empty, as for Hidden land or areas that open with a leader. Camps
        // and the headquarters also yield null here and are handled below, since their models
        // depend on more than the state.
        WorldMapModels.ModelType? type = area.GetState() switch
        {
            State.Invasion => WorldMapModels.ModelType.Invasion,
            State.Unlocked when !area.IsCampaignRegion && area.Data.m_AreaUnlockDependency == 0 => WorldMapModels.ModelType.Controlled,
            State.Unlockable when area.Data.m_AreaUnlockCost > 0 => WorldMapModels.ModelType.Unlockable,
            State.NextUnlockable when !area.IsCampaignRegion && area.Data.m_AreaUnlockDependency == 0 => WorldMapModels.ModelType.Surveyed,
            _ => null,
        };
        if (area.Node.Item is WorldMapCampNode camp)
            PlaceCamp(camp, area.Node.Transform);
        else if (area.GetState() == State.HQ)
            World.Copy(m_WorldMapModels.GetHeadquarters(BraskUtil.GetPlayerHQLevel()), area.Node.Transform);
        else if (type != null)
            World.Copy(m_WorldMapModels.GetModel(type.Value), area.Node.Transform);
    }

    /// <summary>The flag beside the landmark is that of the side which won the last fight.</summary>
    private void PlaceCamp(WorldMapCampNode camp, Transform place)
    {
        Template flag = m_WorldMapModels.GetModel(camp.Stars > 0 ? WorldMapModels.ModelType.WonCampaign : WorldMapModels.ModelType.Campaign);
        // The landmark may be null, and then the flag stands alone.
        foreach (Template? model in (Template?[])[m_WorldMapModels.FindLandmark(camp.MapScene), flag])
        {
            if (model != null)
                World.Copy(model, place).GetBelow<Renderer>()?.IsStatic = true;
        }
    }
}
