/*
 * Fills the popup for one level from the difference between that level's progression row and the
 * row before it, then reveals the result by clock. Initialize sets texts, tiles and crate and
 * starts the spawn; EachFrame swaps the old number for the new one and later shows the tiles. The
 * end of the spawn animation brings in the crate button. Closing restarts the timer, and only when
 * the despawn animation has ended is the level claimed and the crate sequence started.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Celebrates a new player level with what it gives; closing it claims the level's crate.</summary>
public sealed class LevelUpPopup : CelebrationPopup
{
    /// <summary>
    /// Both are measured on Timer, which restarts on closing: the tiles appear 1.5 s after the
    /// spawn began, .35 s after the level swap, and vanish .6 s after the close.
    /// </summary>
    private const float TEXT_ENABLE_TIME = 1.5f, TEXT_DISABLE_TIME = .6f;

    /// <summary>
    /// Set anew by Initialize. While it is null there is no tip, crate button or crate sequence,
    /// but the level is still claimed.
    /// </summary>
    private CargoShipmentContents? m_CargoContents;

    [Authored] public Text? LevelUpText { get; private set; }
    [Authored] public Text? PreviousLevelText { get; private set; }
    [Authored] public Text? NewLevelText { get; private set; }

    /// <summary>Holds a tile for each gain, the best first.</summary>
    [Authored] public SceneObject? Gains { get; private set; }
    [Authored] public Text? SquadPlacesText { get; private set; }
    [Authored] public Text? SpellPlacesText { get; private set; }
    [Authored] public Text? HQLevelText { get; private set; }
    [Authored] public Image? HQIcon { get; private set; }

    /// <summary>Replaces the icon in the base, the only mode that loads the portraits of buildings.</summary>
    [Authored] public Image? HQPicture { get; private set; }
    [Authored] public Text? BaseAPText { get; private set; }
    [Authored] public Text? MaxAPText { get; private set; }
    [Authored] public Image? CargoIcon { get; private set; }

    /// <summary>Holds the crate's icon and its button.</summary>
    [Authored] public SceneObject? OpenCargoButton { get; private set; }

    public void Initialize(Faction faction, int level)
    {
        PlayerProgression? previous = PlayerProgressionDB.Get(level - 1), reached = PlayerProgressionDB.Get(level);
        LocUtil.AssignText(PreviousLevelText, $"{level - 1}");
        LocUtil.AssignText(NewLevelText, $"{level}");
        ShowHeadquarters(faction, level);
        // A missing row on either side makes the difference null, which counts as no gain. Going
        // from 3 to 4 places shows "+1"; staying at 4 hides the tile.
        ShowGain(SquadPlacesText!, reached?.m_UnitSlots - previous?.m_UnitSlots);
        ShowGain(SpellPlacesText!, reached?.m_SpellSlots - previous?.m_SpellSlots);
        ShowGain(BaseAPText!, reached?.m_StartingAP - previous?.m_StartingAP);
        ShowGain(MaxAPText!, reached?.m_MaxAP - previous?.m_MaxAP);
        // Sets the state of the first moments here, so that a reused popup doesn't start with the
        // new level or the tiles of its last run.
        ShowNewLevel(false);
        Gains!.Active = OpenCargoButton!.Active = false;

        if (CargoShipmentContentsDB.TryGet(reached?.m_RewardCargoID, out m_CargoContents))
            CargoIcon!.Sprite = SpriteLoader.GetCargoImageFromGrade(m_CargoContents.m_CoreID);
        else
            Log.Warning("LevelUpPopup.Initialize() Invalid cargo ID " + reached?.m_RewardCargoID);
        // Comes last because it starts the clock and the animation; it also clears IsDespawning,
        // without which EachFrame would stay in its closing branch.
        Spawn(faction);
    }

    public void ShowCargoTip()
    {
        if (m_CargoContents == null)
            return;
        TooltipScreen.Get()?.CargoTip?.OpenTooltip(new CargoTipData("CARGO_INFO_TIP", m_CargoContents, PlayerWallet.Get()!.GetPvPTier())
        {
            position = new Vector3(CargoIcon!.Rect.ScreenRect.Center, 0),
        });
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsDespawning)
        {
            LevelUpText!.Object.Active = false;
            // The "and" can only hide the tiles, never show them: a popup closed after 1.3 s,
            // before they appeared, doesn't flash them up while it despawns.
            Gains!.Active &= Timer <= TEXT_DISABLE_TIME;
            return;
        }

        ShowNewLevel(Timer > LEVEL_SWAP_TIME);
        Gains!.Active = Timer > TEXT_ENABLE_TIME;
    }

    protected override void OnSpawned()
    {
        // Initialize has hidden the button, so without a crate it simply stays away.
        if (m_CargoContents != null)
            UIZoopAnimation.StartZoop(OpenCargoButton!, true);
    }

    protected override void OnDespawned()
    {
        // The base call closes the hosting screen before the claim is sent and the crate takes
        // over. CheckLevel is passed as a callback to the crate sequence instead of being called
        // here.
        base.OnDespawned();
        ServerInterface.ClaimLevelup();
        if (m_CargoContents != null)
            CargoManager.StartCargoSequence(m_CargoContents.m_CoreID, static () => PlayerInfoScreen.Get()?.CheckLevel());
    }

    /// <summary>The tile tells which headquarters the new level allows; it is left out if that was allowed before.</summary>
    private void ShowHeadquarters(Faction faction, int playerLevel)
    {
        BuildingData? highest = FindHighestHeadquarters(faction, playerLevel);
        // Compares the best headquarters of this level with that of the level before. If one
        // requires player level 5, the tile shows at 5 (the results differ) and not at 6 (they are
        // the same). Two nulls are equal too and hide it.
        HQLevelText!.Transform.Parent!.Object.Active = highest != FindHighestHeadquarters(faction, playerLevel - 1);
        LocUtil.AssignText(HQLevelText, $"{highest?.m_Level ?? 0}");
        bool hasPicture = highest != null && Modes.Current == GameMode.Base;
        HQIcon!.Object.Active = !hasPicture;
        HQPicture!.Object.Active = hasPicture;
        if (hasPicture)
            HQPicture.Sprite = SpriteLoader.GetImage(highest!.m_CoreID);
    }

    /// <summary>
    /// Takes the highest building level among the faction's headquarters that the player level
    /// allows, outposts excluded; null if none qualifies.
    /// </summary>
    private static BuildingData? FindHighestHeadquarters(Faction faction, int playerLevel) => BuildingDB.GetValues()
        .Where(row => row.IsHQ() && !row.IsOutpostHQ() && row.m_Faction == faction && row.m_PlayerUnlockReq <= playerLevel)
        .MaxBy(static row => row.m_Level);

    /// <summary>Leaves out the tiles of what a level doesn't bring.</summary>
    private static void ShowGain(Text text, int? gain)
    {
        LocUtil.AssignText(text, $"+{gain ?? 0}");
        // Comparing null with 0 gives false, so a missing row hides the tile just as a zero or
        // negative gain does. The tile is the text's parent, which is why each text needs one of
        // its own.
        text.Transform.Parent!.Object.Active = gain > 0;
    }

    /// <summary>
    /// Keeps exactly one of the two level numbers visible; the heading comes and goes with the new
    /// one.
    /// </summary>
    private void ShowNewLevel(bool shown)
    {
        LevelUpText!.Object.Active = NewLevelText!.Object.Active = shown;
        PreviousLevelText!.Object.Active = !shown;
    }
}
