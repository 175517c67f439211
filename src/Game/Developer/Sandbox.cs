/*
 * Prepares a bare island with one clearing and lets the user swap the base that stands on it. Open
 * starts the SandboxManager, whose names arrive only after its bundle has loaded, so a coroutine
 * on the canvas waits for them, adds the buttons and shows the first base. Show keeps a single
 * copy at a time in m_Shown.
 */
using System.Collections;
using Ironvale.Game.Island;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>An empty island with a button for each base that <see cref="SandboxManager"/> lists.</summary>
internal sealed class Sandbox : IDeveloperScene
{
    private const float WIDTH = 240, HEIGHT = 54, GAP = 10;

    private SceneObject? m_Shown;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        var set = new StageSet("ironvale");
        set.Island.AddClearing(new Spot(new Vector2(3, -10), 12));
        set.Finish(3, -10);
        World.Create(nameof(SandboxManager)).Add<SandboxManager>();
        RectTransform canvas = Kit.AddCanvas(nameof(Sandbox));
        canvas.Object.Get<Canvas>()!.Run(AddButtons(canvas));
    }

    private IEnumerator AddButtons(RectTransform canvas)
    {
        yield return Wait.Until(static () => SandboxManager.Count > 0);
        for (int i = 0; i < SandboxManager.Count; i++)
        {
            string name = SandboxManager.GetAt(i)!;
            RectTransform button = Kit.Place(canvas, name, Align.UpperLeft, GAP, -GAP - (i * (HEIGHT + GAP)), WIDTH, HEIGHT);
            // The lambda captures name, which is new in each pass; capturing i would make every
            // button use the loop's final value.
            Kit.MakeButton(button, "Secondary", () => Show(name));
            Kit.Label(button, name, Skin.Inks.Text);
        }

        Show(SandboxManager.GetAt(0)!);
    }

    private void Show(string name)
    {
        World.Destroy(m_Shown);
        m_Shown = World.Copy(Resources.Find<Template>(name)!);
    }
}
