/*
 * Sets up a scene and offers derived tests helpers to build, wire and step UI. The constructor
 * creates the scene and requests the post-load start, then steps frames before a test builds
 * anything. Make and MakeScreen build objects, Set fills members by name, Animate attaches fades,
 * and Run advances the host.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

/// <summary>Builds UI elements without content files, in a scene that has finished loading.</summary>
public abstract class InterfaceTest : GameTest
{
    protected InterfaceTest()
    {
        Scenes.Create("Test");
        LoadingManager.Get().RequestPostLoadStart();
        Run(.1);
    }

    /// <summary>Activates the object only after all its values are set, as a template does.</summary>
    protected static T Make<T>(Transform? parent, params (string Member, object? Value)[] values)
        where T : Component, new()
    {
        SceneObject made = World.CreateRect(typeof(T).Name, parent);
        made.Active = false;
        if (parent == null)
            made.Add<Canvas>();
        T component = made.Add<T>();
        Set(component, values);
        made.Active = true;
        return component;
    }

    protected static void Set(object target, params (string Member, object? Value)[] values)
    {
        // Members are looked up by name at run time, so a misspelt or renamed one fails here and
        // not in the compiler.
        foreach ((string member, object? value) in values)
            AuthoredType.Of(target.GetType()).Find(member)!.Set(target, value);
    }

    /// <summary>Adds a fade of the given length that shows or hides a panel.</summary>
    protected static void Animate(SceneObject panel, float seconds)
    {
        var group = panel.Add<Group>();
        SceneObject hands = World.Create("Hands", panel.Transform);
        // Both handlers share this record and the group, so showing and hiding take equally long.
        var record = new UIAlphaAnimation { ContentDuration = seconds };
        UIAlphaAnimationHandler[] handlers = [hands.Add<UIAlphaAnimationHandler>(), hands.Add<UIAlphaAnimationHandler>()];
        foreach (UIAlphaAnimationHandler handler in handlers)
            Set(handler, ("Animation", record), ("Target", group));
        Set(panel.Add<UIZoopAnimation>(), ("InAnimationHandler", handlers[0]), ("OutAnimationHandler", handlers[1]));
    }

    protected static void Run(double seconds)
    {
        // Rounds up to whole frames, and .001 absorbs division error: with a frame of .02, .1
        // gives 5 steps and .11 gives 6.
        for (int frame = 0; frame < seconds / FRAME - .001; frame++)
            Host.Step(FRAME);
    }

    protected static TestScreen MakeScreen(ScreenType type, ScreenDepth depth = ScreenDepth.Stack)
    {
        var screen = Make<TestScreen>(null, ("Type", type), ("Depth", depth));
        Animate(screen.Object, .2f);
        return screen;
    }
}
