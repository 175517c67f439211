/*
 * Keeps one copy of each room and shows one of them while the screen is open. SetUpRoom swaps
 * camera and lighting on opening and puts them back on closing. Models load asynchronously:
 * SwitchModel drops the old card's model and requests the new one, and PostLoadUpdate in the other
 * half of the class repeats TrySpawnModel until the asset is there. The effects are placed at the
 * current room's SpawnLocator, so they need a room and a current card.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The 3D side of the unit room: its scenes, the card's model and the effects on it.</summary>
public sealed partial class UnitCollection
{
    private const int NO_ROOM = -1, IRONVALE_ROOM = 0, SKARN_ROOM = 1;
    private const float LARGEST_FX_SCALE = 1.4f;

    /// <summary>
    /// Keyed by the card's core id. An entry means that loading was requested; its value may be
    /// null, and then it is not requested again while the entry remains.
    /// </summary>
    private readonly Dictionary<int, BundleAssetHandle<Template>?> m_CardModels = [];
    private UnitCollectionRoom[] m_UnitCollectionRooms = [];
    private int m_UnitCollectionRoomIndex;
    private SceneObject? m_CurrentModel;
    /// <summary>
    /// The world's lighting, saved when a room is shown and put back when SetUpRoom gets NO_ROOM.
    /// </summary>
    private LightingProfile m_LightingBefore;
    private int m_LightingIndexBefore;

    /// <summary>One for each faction.</summary>
    [Authored] public UnitCollectionRoom[] RoomPrefabs { get; private set; } = [];
    [Authored] public CameraView? RoomView { get; private set; }
    [Authored] public Template? UpgradeFXPrefab { get; private set; }

    /// <summary>One for each rank.</summary>
    [Authored] public Template?[] RankupFXList { get; private set; } = [];
    [Authored] public Template? ResupplyFX { get; private set; }
    [Authored] public SpriteFigure? LevelLight { get; private set; }
    [Authored] public Text? LevelHeadline { get; private set; }

    public UnitCollectionRoom? GetCollectionRoom() => m_UnitCollectionRooms.ElementAtOrDefault(m_UnitCollectionRoomIndex);

    public void PlayRankupFX(int rank)
    {
        // Ranks count from 1 and the list from 0, so a rank equal to the list's length is still
        // valid.
        if (rank < RankupData.MIN_RANK || rank > RankupFXList.Length)
        {
            Log.Error($"UnitCollection.PlayRankupFX() Invalid index : {rank}");
        }
        else if (RankupFXList[rank - 1] is not { } prefab)
        {
            Log.Error($"UnitCollection.PlayRankupFX() : prefab is null , index :{rank}");
        }
        else if (m_CurrentCard is RosterUnit)
        {
            PlayFX(prefab);
            AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_PLAYER_LEVELUP);
        }
    }

    public void PlayResupplyFX()
    {
        if (ResupplyFX == null)
            Log.Error("UnitCollection.PlayResupplyFX() : prefab is null");
        else
            PlayFX(ResupplyFX);
    }

    private void PlayLevelUpFX()
    {
        PlayFX(UpgradeFXPrefab);
        GetCollectionRoom()?.Jump();
        // Reads the level from the card, so the card must have levelled up before this is called.
        LocUtil.AssignText(LevelHeadline, LocUtil.Localize("Text_UNIT_Locked_Level", m_CurrentCard!.GetLevel()));
        LevelLight!.Set(0, "LevelUp");
        LevelRankPanel!.BumpLevel();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_UNIT_LEVELUP);
    }

    private void PlayFX(Template? prefab)
    {
        if (m_CurrentCard == null || GetCollectionRoom()?.SpawnLocator is not { } locator)
            return;
        // Other cards get a single effect at the locator, while a unit gets one on each animated
        // figure of its model.
        if (m_CurrentCard is not RosterUnit unit)
        {
            Spawn(locator, 1);
            return;
        }

        foreach (Animator animator in locator.Object.GetAllBelow<Animator>())
        {
            animator.Set("LevelUp");
            // Grid sizes up to 2 give scale 1, 2.2 gives 1.2, and 3 would give 2 but is cut to
            // 1.4.
            Spawn(animator.Transform, Math.Clamp(unit.GetData().m_GridSize - 1, 1, LARGEST_FX_SCALE));
        }

        void Spawn(Transform at, float scale) =>
            FXManager.Spawn(prefab, at.Position, Quaternion.Identity, null, autoLifetime: true)?.GetTransform().LocalScale = new Vector3(scale);
    }

    /// <summary>The rooms are 3D scenes, so they can't be children of the canvas.</summary>
    private void CreateRooms()
    {
        m_UnitCollectionRooms = [.. RoomPrefabs.Select(static prefab => World.Copy(prefab))];
        foreach (UnitCollectionRoom room in m_UnitCollectionRooms)
            room.Object.Active = false;
    }

    /// <summary>A room's camera and light replace those of the world.</summary>
    private void SetUpRoom(int roomIndex)
    {
        // NO_ROOM is -1 and equals no index, so it switches all rooms off.
        for (int i = 0; i < m_UnitCollectionRooms.Length; i++)
            m_UnitCollectionRooms[i].Object.Active = i == roomIndex;
        UnitCollectionRoom? room = m_UnitCollectionRooms.ElementAtOrDefault(roomIndex);
        RoomView!.Camera = room?.Camera;
        // On closing there is no new room, so the camera of the last one is passed. That is why
        // m_UnitCollectionRoomIndex keeps its value.
        TopDownCameraManager.SetActive(room == null, (room ?? GetCollectionRoom())!.Camera!);
        if (room == null)
        {
            LightingManager2.SetLightingProfile(m_LightingBefore, m_LightingIndexBefore);
            return;
        }

        // Must be read before the room's own profile is set, or closing would bring back the
        // room's light instead of the world's.
        LightingManager2.GetLightingProfile(out m_LightingBefore, out m_LightingIndexBefore);
        LightingManager2.SetLightingProfile(room.Lighting, 0);
        m_UnitCollectionRoomIndex = roomIndex;
        // A model left from an earlier visit is moved to the room now shown instead of being
        // loaded again.
        if (m_CurrentModel.Exists())
            Core.Util.AssignParent(m_CurrentModel.Transform, room.SpawnLocator!);
    }

    private void SwitchModel(IRosterItem card)
    {
        // m_CurrentCard is still the card being left here, so UpdateStatsPanel must assign the new
        // one after this call.
        if (m_CurrentCard != null && m_CardModels.Remove(m_CurrentCard.GetCoreID(), out BundleAssetHandle<Template>? handle))
            handle?.Unload();
        LevelLight!.Reinitialise();
        // Removed immediately, so that PostLoadUpdate finds no model and goes on trying to spawn
        // the new one.
        World.DestroyNow(m_CurrentModel);
        TrySpawnModel(card);
    }

    private void TrySpawnModel(IRosterItem? card)
    {
        if (card == null)
            return;
        if (!m_CardModels.TryGetValue(card.GetCoreID(), out BundleAssetHandle<Template>? handle))
        {
            // The first call for a card just starts loading and spawns nothing. Later calls find
            // the entry and present the model once GetAsset returns one.
            m_CardModels[card.GetCoreID()] = card is RosterUnit unit
                ? BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Inv, unit.GetData())
                : BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(card.GetSquadData().m_Name + "_Inv");
        }
        else if (handle?.GetAsset() is { } model)
        {
            m_CurrentModel = GetCollectionRoom()?.Present(model, card.GetSquadData());
        }
    }
}
