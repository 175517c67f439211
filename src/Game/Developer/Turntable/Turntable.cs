/*
 * Sets up light and camera from the island's data, then builds a menu of models and one of states.
 * Choosing a model replaces the one on show, aims the camera at it and refills the state menu;
 * choosing a state goes to SoundStage, which plays it and reports the frame. Show uses the camera,
 * the state menu and the stage, so all three must exist before the first model is shown.
 */
using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Shows any model in any of its states: select the model on the left and the state on the right; drag to rotate, use the wheel to zoom.
/// </summary>
public sealed class Turntable : IDeveloperScene
{
    private const float PANEL = 300;
    private const float FROM_NORTH = 205, FROM_SOUTH = 35;

    private TurntableCamera m_Eye = null!;
    private RectTransform m_States = null!;
    private SoundStage m_Stage = null!;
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
        m_Eye = eye.Add<TurntableCamera>();
        BuildLists();
    }

    private void BuildLists()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform canvas = Kit.AddCanvas("Turntable");
        // Show reads the renderer without a null check, so templates that lack one are kept out of
        // the menu.
        string[] names = [.. Resources.NamesOf<Template>().Where(name => Resources.Find<Template>(name)!.Get<SkinnedRenderer>() != null)];
        RectTransform models = Kit.MakeMenu(canvas, "Models", Align.Left, PANEL);
        m_States = Kit.MakeMenu(canvas, "States", Align.Right, PANEL);
        m_Stage = canvas.Object.Add<SoundStage>();
        m_Stage.Info = Kit.Write(Kit.Place(canvas, "Info", Align.Lower, 0, 16, 400, 30), "", "Counter", 20, null, Align.Center);
        foreach (string name in names)
            Kit.AddChoice(models, name, () => Show(name));
        if (names.Length > 0)
            Show(names[0]);
    }

    private void Show(string name)
    {
        World.DestroyNow(m_Model);
        m_Model = World.Copy(Resources.Find<Template>(name)!);
        // Look resets heading and zoom but not the portrait view, which therefore carries over to
        // the next model.
        var shape = m_Model.Get<SkinnedRenderer>()!;
        // Only buildings are trimmed to the game's camera; they face it, all others look north.
        m_Eye.Look(shape.Bounds, shape.Model!.Drawn == shape.Model.Whole ? FROM_NORTH : FROM_SOUTH);
        // Ends only because DestroyNow lowers ChildCount at once; a delayed removal would loop for
        // ever.
        while (m_States.ChildCount > 0)
            World.DestroyNow(m_States.Child(0).Object);
        Kit.AddChoice(m_States, "Portrait", m_Eye.SwitchPortrait);
        // A model without an animator, or whose animator has no asset, offers just the portrait
        // entry.
        if (m_Model.Get<Animator>() is not { Asset: { } asset } animator)
            return;
        for (int i = 0; i < asset.Layers.Length; i++)
        {
            // The lambdas would share the loop's i and see its final value, so each layer gets a
            // variable of its own.
            int layer = i;
            foreach (AnimatorState state in asset.Layers[i].States)
                Kit.AddChoice(m_States, state.Name, () => m_Stage.OnButtonClick(state.Name, layer));
        }
    }
}
