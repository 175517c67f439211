using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows any model in any of its states: choose it on the left, its state on the right; drag turns it, the wheel comes nearer.</summary>
public sealed class Turntable : IDeveloperScene
{
    private const float PANEL = 300, ROW = 40;
    private const float FROM_NORTH = 205, FROM_SOUTH = 35;

    private TurntableEye m_Eye = null!;
    private RectTransform m_States = null!;
    private SceneObject? m_Model;

    public void Open()
    {
        IslandData island = IslandData.Load("ironvale");
        Daylight.Shine(island.Light, island.Sea);
        World.Create("Sun").Add<Sun>();
        SceneObject eye = World.Create("Camera");
        Camera camera = eye.Add<Camera>();
        camera.IsMain = true;
        camera.Background = Color.Parse("3A6E7A");
        m_Eye = eye.Add<TurntableEye>();
        BuildLists();
    }

    private void BuildLists()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        SceneObject root = World.CreateRect("Turntable");
        root.Add<CanvasScaler>();
        root.Add<Canvas>();
        string[] names = [.. Resources.NamesOf<Template>().Where(name => Resources.Find<Template>(name)!.Get<SkinnedRenderer>() != null)];
        RectTransform models = AddList(root.Transform, "Models", Align.Left);
        m_States = AddList(root.Transform, "States", Align.Right);
        foreach (string name in names)
            AddRow(models, name, () => Show(name));
        if (names.Length > 0)
            Show(names[0]);
    }

    private void Show(string name)
    {
        World.DestroyNow(m_Model);
        m_Model = World.Copy(Resources.Find<Template>(name)!);
        var shape = m_Model.Get<SkinnedRenderer>()!;
        // Only buildings are trimmed to the game's camera; they face it, all others look north.
        m_Eye.Look(shape.Bounds, shape.Model!.Drawn == shape.Model.Whole ? FROM_NORTH : FROM_SOUTH);
        while (m_States.ChildCount > 0)
            World.DestroyNow(m_States.Child(0).Object);
        AddRow(m_States, "Portrait", m_Eye.SwitchPortrait);
        if (m_Model.Get<Animator>() is not { Asset: { } asset } animator)
            return;
        for (int i = 0; i < asset.Layers.Length; i++)
        {
            int layer = i;
            foreach (AnimatorState state in asset.Layers[i].States)
                AddRow(m_States, state.Name, () => animator.Play(state.Name, layer));
        }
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
        Kit.Write(Kit.Over(row, "Text", 12, 0, 8), text, "Strong", 14);
    }
}
