/*
 * Sets up a stage with a headquarters, a turret and a soldier to try out visual effects on. The
 * left menu hands the chosen template to the EffectPlacer, which shows or fires it at once and
 * again at each click on the ground. The right menu changes the looks of all three models through
 * m_Models. Open therefore prepares the models and creates the hand before it builds the menus.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows all effects, shots, highlights and outlines. Select one and click on the ground; select it again to stop it.</summary>
public sealed class Effects : IDeveloperScene
{
    private const float PANEL = 230;

    private static readonly Color s_Dimmed = new(.55f, .55f, .6f);

    private readonly List<SceneObject> m_Models = [];
    private EffectPlacer m_Hand = null!;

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
        World.Create("Units").Add<UnitManager>();
        m_Hand = World.Create("Hand").Add<EffectPlacer>();
        BuildLists();
    }

    /// <summary>Highlights only work on models with an animator.</summary>
    private static void Prepare(SceneObject model)
    {
        // An animator further down the model is enough; a second one is added only where there is
        // none.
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
        RectTransform canvas = Kit.AddCanvas("Effects");
        RectTransform effects = Kit.MakeMenu(canvas, "Effects", Align.Left, PANEL), looks = Kit.MakeMenu(canvas, "Looks", Align.Right, PANEL);
        // Only the part before the first underscore counts, so FX_Explosion is listed as FX. A
        // template needs one of these three prefixes to appear in the menu.
        foreach (string name in Resources.NamesOf<Template>().Where(static name => name.Split('_')[0] is "FX" or "Shot" or "Marker"))
            Kit.AddChoice(effects, name, () => m_Hand.Choose(name));
        foreach (UnitSelection.HighlightColor color in Enum.GetValues<UnitSelection.HighlightColor>())
            Kit.AddChoice(looks, $"Outline {color}", () => m_Models.ForEach(model => UnitSelection.SetColor(model, color)));
        Kit.AddChoice(looks, "Hit", () => m_Models.ForEach(ShaderAnimationBehaviour.HitEffect));
        Kit.AddChoice(looks, "Muzzle light", () => m_Models.ForEach(static model => ShaderAnimationBehaviour.FlashEffect(model, FlashColor.BraskDefault)));
        Kit.AddChoice(looks, "Power off", () => m_Models.ForEach(static model => ShaderAnimationBehaviour.UnPower(model, s_Dimmed, Color.Black, true, 0)));
        Kit.AddChoice(looks, "Power on", () => m_Models.ForEach(ShaderAnimationBehaviour.Power));
        // Walks the numeric values of the enum, so a status gets a button only if its value lies
        // between these two, ends included.
        for (ShaderHighlightColor status = ShaderHighlightColor.Status_Stim; status <= ShaderHighlightColor.Status_Slow; status++)
            AddStatus(looks, status);
    }

    /// <summary>
    /// A method of its own, because closures made in a for loop share the loop variable: without
    /// the parameter, all buttons would use the value left after the loop. It also gives each
    /// status its own isOn, so several can be on together.
    /// </summary>
    private void AddStatus(RectTransform list, ShaderHighlightColor status)
    {
        bool isOn = false;
        Kit.AddChoice(list, status.ToString(), () =>
        {
            // Flipped once per press, before the loop, so that all models switch the same way.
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
}
