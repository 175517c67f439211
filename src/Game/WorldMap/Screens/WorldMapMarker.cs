using System.Collections;
using Ironvale.Game.UI;
using MenuType = Ironvale.Game.WorldMapContextScreen.MenuType;

namespace Ironvale.Game;

/// <summary>Lies beside the building of an area, shows what it holds and selects it when clicked.</summary>
public sealed partial class WorldMapMarker : Behaviour, IWorldMark
{
    public const string FIRST_CAM_BRASK = "CAM_Z0_A1000_N1", FIRST_CAM_SKARN = FIRST_CAM_BRASK;

    /// <summary>The pin of a camp that was won.</summary>
    private const float WON_SCALE = .8f;

    /// <summary>The pin of a camp that can be attacked; it swells by a share of it.</summary>
    private const float OPEN_SCALE = 1.1f, PULSE = .05f, PULSE_RATE = 3;

    /// <summary>Names fade out between these zoom shares; further out they would cover their neighbours.</summary>
    private const float CAPTIONS_SHOWN = .08f, CAPTIONS_HIDDEN = .15f;

    /// <summary>
    /// Beyond this zoom share one looks at the whole sea. Only the next camp and the headquarters keep their plates there; a small sign says
    /// what else can be attacked or is locked.
    /// </summary>
    private const float OVERVIEW = .85f;

    /// <summary>Beyond this zoom share, a camp that was won needs no plate, and a sign on clouds says no more than a number.</summary>
    private const float DETAILS_SHOWN = .3f;

    private static readonly Color s_Quiet = new(.87f, .9f, .92f);

    /// <summary>Indexed by <see cref="MenuType"/>.</summary>
    [Authored] private SceneObject?[] m_Markers = [];
    [Authored] private Button m_ButtonPress = null!;
    [Authored] private Text m_HQLevelText = null!;
    [Authored] private Text m_PVPNameText = null!, m_PVPLevelText = null!, m_PVPTrophyText = null!;
    [Authored] private Image m_PVPHeroIcon = null!;
    [Authored] private Text m_PVENameText = null!, m_PVELevelText = null!, m_PVETrophyText = null!;
    [Authored] private Image m_CampaignIcon = null!;
    [Authored] private Text m_CampaigNameText = null!, m_CampaignLevelText = null!;
    [Authored] private Image[] m_CampaignStars = [];
    [Authored] private SceneObject m_CampaignRewardsCollectedCheckmark = null!;
    [Authored] private SceneObject m_CampaignAttack = null!, m_ClosedCamp = null!;

    /// <summary>The level of a camp's headquarters, which belongs to its name.</summary>
    [Authored] private SceneObject m_CampaignHome = null!;
    [Authored] private Text m_ClosedNameText = null!, m_ClosedNeedText = null!;
    [Authored] private SceneObject m_Sign = null!;
    [Authored] private Image m_SignIcon = null!;
    [Authored] private Text m_UnlockCostText = null!, m_RadarLevelText = null!;

    [Authored] private Group[] m_Captions = [];
    [Authored] private MarkerCover[] m_CaptionCovers = [];
    [Authored] private Group m_Group = null!;
    [Authored] private MarkerCover m_Cover = null!;
    [Authored] private float m_MaxZoomScale = 2;

    private WorldArea? m_Area;

    /// <summary>The pin of a camp that can be attacked.</summary>
    private Transform? m_OpenPin;

    /// <summary>What it shows from near, and whether a sign takes its place at present.</summary>
    private SceneObject? m_Plate;
    private bool m_IsSign;

    /// <summary>The name on the plate that it shows from near, if any.</summary>
    private RectTransform? m_Caption;

    /// <summary>Whether it has a sign for those who look from afar, and the zoom share beyond which that takes the place of the plate.</summary>
    private bool m_HasSign;
    private float m_Far = OVERVIEW;

    /// <summary>Whether it is about a camp that was won, which matters only from near.</summary>
    private bool m_IsWon;

    /// <summary>Whether it says what clears the clouds around it.</summary>
    private bool m_IsOnClouds;
    private bool m_SaysNeed;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    /// <summary>Whether its plate is left out at the present zoom, so that fewer and more important ones stand out.</summary>
    public bool IsLeftOut { get; private set; }

    public static RosterUnit? GetGarrisonedUnit(string heroCoreID) => WorldMapPVPNode.GetGarrisonedUnit(heroCoreID);

    public void Initialize(WorldArea area)
    {
        m_Area = area;
        m_IsOnClouds = area.GetState() is WorldArea.State.NextUnlockable or WorldArea.State.Hidden;
        MenuType menu = m_IsOnClouds ? MenuType.Locked : WorldMapContextScreen.GetMenuType(area);
        ChooseMarker(menu);
        Object.Name = $"{area.Node.Data.m_ID}_{menu}";
        switch (area.Node.Item)
        {
            case WorldMapHQNode:
                LocUtil.AssignText(m_HQLevelText, $"{BraskUtil.GetPlayerHQLevel()}");
                break;
            case WorldMapPVPNode player:
                ShowPlayer(player);
                break;
            case WorldMapPVENode challenge:
                AddSign("Icon_Attack", "Pin_Camp");
                ShowInvader(challenge, m_PVENameText, m_PVELevelText, m_PVETrophyText);
                break;
            case WorldMapCampNode camp:
                ShowCamp(camp);
                break;
            default:
                LocUtil.AssignText(m_UnlockCostText, Core.Util.FormatNumber(area.Data.m_AreaUnlockCost));
                ShowNeed(true);

                // From afar, its name would reach from the clouds to the areas beside them.
                if (m_IsOnClouds)
                    AddSign("Icon_Locked", "Pin");
                break;
        }

        PlacePlate(area, 0);
    }

    public void ButtonSelect()
    {
        if (m_Area != null)
            WorldMapManager.Get()?.SelectNode(m_Area.Node.Data.m_ID);
    }

    public void ChooseMarker(MenuType menu)
    {
        foreach (SceneObject? graphic in m_Markers)
            graphic?.Active = false;
        ShowPlate(m_Markers[(int)menu]);
    }

    /// <summary>The core id of an opponent's hero, if it is on duty and the player knows that card.</summary>
    public int GetGarrisonedHeroID() => (m_Area?.Node.Item as WorldMapPVPNode)?.FindHero() is { } hero && GetGarrisonedUnit(hero.m_Name) != null
        ? hero.m_CoreID
        : CardData.INVALID_ID;

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.Get() is not { } rig || !rig.CameraIsReady())
            return;
        Transform.LocalScale = new Vector3(float.Lerp(1, m_MaxZoomScale, rig.ZoomShare) * rig.GetDepthShare(Transform.Position));
        bool isOverview = rig.ZoomShare > OVERVIEW;
        IsLeftOut = m_IsWon ? rig.ZoomShare > DETAILS_SHOWN : isOverview && !m_HasSign && m_OpenPin == null && !IsHeadquarters && !m_IsOnClouds;
        if (m_IsOnClouds && m_SaysNeed != rig.ZoomShare < DETAILS_SHOWN)
            ShowNeed(!m_SaysNeed);
        if (m_IsSign != (m_HasSign && rig.ZoomShare > m_Far))
            ChangeSize();
        if (m_OpenPin != null)
            Swell(m_OpenPin);
        Transform.Rotation = rig.ViewRotation;
        GiveWay(rig.ViewRotation);
        m_Group.Alpha = m_Cover.Alpha * m_Presence;
        m_Group.BlocksTouches = !m_Cover.IsCovered && !m_IsAside && !IsLeftOut;
        float captions = Maths.Smooth(CAPTIONS_HIDDEN, CAPTIONS_SHOWN, rig.ZoomShare);
        if (m_Area != null && captions != m_Nearness)
            PlacePlate(m_Area, captions);
        m_CampaigNameText.Object.Active = m_OpenPin != null || captions > 0;
        m_CampaignHome.Active = captions > 0 && !m_IsWon;
        m_CampaignIcon.Object.Active = m_OpenPin != null && captions > 0;
        for (int i = 0; i < m_Captions.Length; i++)
        {
            m_CaptionCovers[i].Enabled = captions > 0;
            m_Captions[i].Alpha = captions * m_CaptionCovers[i].Alpha;
        }
    }

    /// <summary>Says what clears the clouds: the building's name and its level.</summary>
    private void ShowNeed(bool isWhole)
    {
        m_SaysNeed = isWhole;
        int level = m_Area!.Data.m_AreaRadarLvl;
        if (isWhole)
            LocUtil.LocalizeAndAssignText(m_RadarLevelText, "Text_WM_CurrentRadarLevel", level, BraskUtil.GetRadarName());
        else
            LocUtil.AssignText(m_RadarLevelText, $"{BraskUtil.GetRadarName()} {level}");
    }

    private void ShowPlate(SceneObject? plate)
    {
        m_Plate?.Active = false;
        m_Plate = plate;
        plate?.Active = true;
        m_Caption = m_Captions.FirstOrDefault(caption => caption.Transform.Parent == plate?.Transform)?.Transform as RectTransform;
        m_Cover.Place = plate?.Transform as RectTransform;
    }

    private void ChangeSize()
    {
        m_IsSign = !m_IsSign;
        m_Sign.Active = m_IsSign;
        m_Plate?.Active = !m_IsSign;
        m_Cover.Place = (m_IsSign ? m_Sign : m_Plate)?.Transform as RectTransform;
        if (m_Area != null)
            PlacePlate(m_Area, m_Nearness);
    }

    /// <param name="plate">The sprite of its plate.</param>
    private void AddSign(string icon, string plate)
    {
        m_HasSign = true;
        m_SignIcon.Sprite = Sprites.Find(icon);
        m_Sign.Get<Image>()!.Sprite = Sprites.Find(plate);
    }

    private static void ShowInvader(WorldMapBattleNode node, Text name, Text level, Text trophies)
    {
        LocUtil.AssignText(name, node.GetName());
        LocUtil.AssignText(level, $"{node.GetLevel()}");
        LocUtil.AssignText(trophies, $"{node.GetTrophiesOnWin()}");
    }

    private void ShowPlayer(WorldMapPVPNode player)
    {
        AddSign("Icon_Attack", "Pin_Camp");
        ShowInvader(player, m_PVPNameText, m_PVPLevelText, m_PVPTrophyText);
        int hero = GetGarrisonedHeroID();
        m_PVPHeroIcon.Object.Active = hero != CardData.INVALID_ID;
        if (hero != CardData.INVALID_ID)
            m_PVPHeroIcon.Sprite = SpriteLoader.GetHeroImage(hero);
    }

    private void ShowCamp(WorldMapCampNode camp)
    {
        if (camp.IsLocked)
        {
            ShowClosed(camp);
            return;
        }

        LocUtil.AssignText(m_CampaigNameText, camp.GetName());
        LocUtil.AssignText(m_CampaignLevelText, $"{camp.GetLevel()}");
        SceneObject pin = m_Markers[(int)MenuType.Campaign]!;
        m_CampaignAttack.Active = camp.Stars == 0;
        if (m_CampaignAttack.Active)
        {
            m_OpenPin = pin.Transform;
            m_PinScale = OPEN_SCALE + PULSE;
        }
        else
        {
            Quieten(pin);
        }

        m_IsWon = camp.Stars > 0;
        if (!m_IsWon && camp.GetData().m_CampaignHero is { Length: > 0 } hero)
            Run(ShowCampaignHero(hero));
        if (camp.GetNodeID() == (PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? FIRST_CAM_SKARN : FIRST_CAM_BRASK))
            TutorialManager.Get()?.RegisterTarget(TutorialButton.CampaignNode, m_ButtonPress.Rect);
        m_CampaignStars[0].Transform.Parent!.Object.Active = camp.Stars > 0;
        for (int i = 0; i < m_CampaignStars.Length; i++)
            m_CampaignStars[i].Sprite = Sprites.Find(i < camp.Stars ? "Icon_Star" : "Icon_StarOpen");
        m_CampaignRewardsCollectedCheckmark.Active = camp.HasAllStars;
    }

    /// <summary>
    /// Tells from near which camp comes first, but only of the one after that. The others would outweigh what can be attacked.
    /// </summary>
    private void ShowClosed(WorldMapCampNode camp)
    {
        m_Far = camp.IsNextButOne ? DETAILS_SHOWN : -1;
        ShowPlate(m_ClosedCamp);
        AddSign("Icon_Locked", "Pin");
        LocUtil.AssignText(m_ClosedNameText, camp.GetName());
        LocUtil.LocalizeAndAssignText(m_ClosedNeedText, "Text_WM_CampaignMustComplete", camp.Previous?.GetTextName() ?? "");
    }

    /// <summary>Makes a camp's pin smaller and plain, but not its name.</summary>
    private void Quieten(SceneObject pin)
    {
        m_PinScale = WON_SCALE;
        pin.Transform.LocalScale = new Vector3(m_PinScale);
        pin.Get<Image>()!.Sprite = Sprites.Find("Pin");
        m_CampaigNameText.Size /= m_PinScale;
        m_CampaignLevelText.Size /= m_PinScale;
        m_CampaigNameText.Color = m_CampaignLevelText.Color = s_Quiet;
    }

    private IEnumerator ShowCampaignHero(string hero)
    {
        m_CampaignIcon.Get<FactionSpriteSwapper>()?.Enabled = false;
        if (!SpriteLoader.IsDoneLoading())
            yield return Wait.Until(SpriteLoader.IsDoneLoading);
        m_CampaignIcon.Sprite = SpriteLoader.GetHeroImage(NameId.Of(hero));
    }
}
