/*
 * Lists the debug options in columns of toggles, each wired straight to its option, so a change
 * reaches the option at once with no separate step to save.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Sets the developer switches, which apply to all later runs with <c>--dev</c>.</summary>
public sealed class Switches : IDeveloperScene
{
    private const int ROWS = 11;
    private const float WIDTH = 400, STEP = 54, ARGUMENT = 140;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform ground = Kit.AddGround("Switches");
        DebugOption[] options = [.. DebugOption.AllOptions()];
        // Fills columns of 11 from the top: i = 12 goes to column 1, row 1, at x 442, y -164.
        for (int i = 0; i < options.Length; i++)
            Add(ground, options[i], 32 + i / ROWS * (WIDTH + 10), -110 - i % ROWS * STEP);
    }

    private static void Add(RectTransform ground, DebugOption option, float x, float y)
    {
        bool hasArgument = option.ArgType != DebugOption.ArgumentType.None;
        SceneObject line = Kit.Put(ground, "Toggle", x, y, WIDTH - (hasArgument ? ARGUMENT + 24 : 0));
        LocUtil.AssignText(line.GetBelow<Text>(), option.Name);
        Toggle toggle = line.Get<Toggle>()!;
        // Set before the handler is added, so that showing the current state doesn't write to the
        // option.
        toggle.Value = option.IsSet();
        toggle.Changed.Add(isOn =>
        {
            if (isOn)
                option.Set();
            else
                option.Clear();
        });
        // The toggle gave up 164 units of width for this field, which begins at x + 250.
        if (hasArgument)
            Kit.AddField(ground, x + WIDTH - ARGUMENT - 10, y, ARGUMENT, option.GetArg()).Changed.Add(option.SetArg);
    }
}
