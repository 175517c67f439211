using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>All effects, and what lights up and outlines models. Choose one and click on the ground; chosen again, it stops.</summary>
public sealed class Effects : IDeveloperScene
{
    private const float PANEL = 230, ROW = 34;

    private static readonly Color s_Dimmed = new(.55f, .55f, .6f);

    private readonly List<SceneObject> m_Models = [];
    private EffectsHand m_Hand = null!;

    public void Open()
    {
        World.Copy(Resources.Find<Template>("Lighting")!);
        var set = new StageSet("ironvale");
        m_Models.Add(set.Build("BBuild_HQ", 6, 0, -14));
        m_Models.Add(set.Build("BDef_MGTurret", 2, 6, -16));
        m_Models.Add(set.Unit("Troop_Deckhand", 5.4f, -19.5f, 200));
        foreach (SceneObject model in m_Models)
            Prepare(model);
        set.Finish(2, -15);
        m_Hand = World.Create("Hand").Add<EffectsHand>();
        BuildLists();
    }

    /// <summary>Highlights reach only what can move.</summary>
    private static void Prepare(SceneObject model)
    {
        if (model.GetBelow<Animator>() == null)
            model.Add<Animator>();
        model.Add<UnitSelection>().SetColors(
            ("#FFE27A", ShaderHighlightColor.Building_Select),
            ("#FF4A3A", ShaderHighlightColor.Spell_TargetRed),
            ("#FFFFFF", ShaderHighlightColor.Building_Pressed),
            ("#7CFF9A", ShaderHighlightColor.Spell_TargetGreen),
            ("#62D2FF", ShaderHighlightColor.Spell_TargetBlue));
    }

    private void BuildLists()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        SceneObject root = World.CreateRect("Effects");
        root.Add<CanvasScaler>();
        root.Add<Canvas>();
        RectTransform effects = AddList(root.Transform, "Effects", Align.Left), looks = AddList(root.Transform, "Looks", Align.Right);
        foreach (string name in Resources.NamesOf<Template>().Where(static name => Resources.Find<Template>(name)!.Root.GetBelow<ParticleSystem>(inactive: true) != null))
            AddRow(effects, name, () => m_Hand.Choose(name));
        foreach (UnitSelection.HighlightColor color in Enum.GetValues<UnitSelection.HighlightColor>())
            AddRow(looks, $"Outline {color}", () => m_Models.ForEach(model => UnitSelection.SetColor(model, color)));
        AddRow(looks, "Hit", () => m_Models.ForEach(ShaderAnimationBehaviour.HitEffect));
        AddRow(looks, "Muzzle light", () => m_Models.ForEach(static model => ShaderAnimationBehaviour.FlashEffect(model, FlashColor.BraskDefault)));
        AddRow(looks, "Power off", () => m_Models.ForEach(static model => ShaderAnimationBehaviour.UnPower(model, s_Dimmed, Color.Black, true, 0)));
        AddRow(looks, "Power on", () => m_Models.ForEach(ShaderAnimationBehaviour.Power));
        for (ShaderHighlightColor status = ShaderHighlightColor.Status_Stim; status <= ShaderHighlightColor.Status_Stealth; status++)
            AddStatus(looks, status);
    }

    private void AddStatus(RectTransform list, ShaderHighlightColor status)
    {
        bool isOn = false;
        AddRow(list, status.ToString(), () =>
        {
            isOn = !isOn;
            foreach (SceneObject model in m_Models)
            {
                if (isOn)
                    ShaderAnimationBehaviour.StartStatusHighlight(model, status);
                else
                    ShaderAnimationBehaviour.StopStatusHighlight(model, status);
            }
        });
    }

    private static RectTransform AddList(Transform root, string name, Align side)
    {
        RectTransform panel = Kit.Place(root, name, side, side == Align.Left ? 12 : -12, 0, PANEL, -24);
        panel.AnchorMin = panel.AnchorMin with { Y = 0 };
        panel.AnchorMax = panel.AnchorMax with { Y = 1 };
        Kit.Show(panel, "Panel", isTarget: true);
        RectTransform rows = Kit.Scroll(panel);
        rows.Object.Add<Column>().Spacing = 4;
        return rows;
    }

    private static void AddRow(RectTransform list, string text, Action clicked)
    {
        RectTransform row = Kit.Place(list, text, Align.UpperLeft, 0, 0, 0, ROW);
        Kit.MakeButton(row, "Field", clicked);
        Kit.Write(Kit.Over(row, "Text", 12, 0, 8), text, "Strong", 13);
    }
}
