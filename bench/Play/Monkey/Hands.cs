/*
 * Turns random numbers into gestures, which go to the game through the queue of Input.Inject. A
 * caller asks for one turn with Move, Leave, Pursue, Fight or Follow; these pick targets with
 * Choose or Anywhere and end in the private methods that press, drag, type or scroll. Choose
 * counts in m_Presses what it has picked, which makes the same kind less likely later. The dice
 * belong to the caller too, so one more or one fewer throw changes the rest of a session with the
 * same seed.
 */
using System.Text.RegularExpressions;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>The monkey's input. It mostly aims at what is on screen, and prefers what it has pressed least.</summary>
internal sealed partial class Hands(Random dice, Action<string> note)
{
    /// <summary>Turns that an errand waits for a screen to open or fill.</summary>
    private const int PATIENCE = 2;

    /// <summary>
    /// An entry that stands twice is twice as likely: Tab and Enter have 2 chances in 13, the
    /// others 1.
    /// </summary>
    private static readonly Key[] s_Keys =
        [Key.Tab, Key.Tab, Key.Enter, Key.Enter, Key.Space, Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End];

    private static readonly string[] s_Texts =
    [
        "Rook", "Harbour Cats", "a", "the", "   ", "42", "-1", "<b>bold", "<color=#f00>{0}</color>", "100% 'sure' \"\\", "Grüße", "港の猫", "🐒🐒",
        string.Concat(Enumerable.Repeat("Soup at eight. ", 30)), new('W', 300),
    ];

    private static readonly (int Width, int Height)[] s_Windows = [(960, 540), (1024, 768), (1280, 720), (1920, 1080), (2520, 1080), (961, 1200)];

    private readonly Dictionary<string, int> m_Presses = [];
    /// <summary>
    /// Turns in a row in which Pursue found nothing to press.
    /// </summary>
    private int m_Misses;

    /// <summary>The kinds of things that were pressed at least once.</summary>
    public IEnumerable<string> Pressed => m_Presses.Keys;

    /// <summary>Queues one random gesture.</summary>
    public void Move()
    {
        // With the cursor in an input field, three turns in four go to typing; the fourth still
        // gets an ordinary gesture, so that fields are also left half filled.
        if (Focus.Current is InputField && dice.Next(4) > 0)
        {
            Type();
            return;
        }

        // The limits are cumulative percentages: 58 for a button, 14 for the world, 3 for a blind
        // click, 7, 4 and 3 for the drags, 3 each for the wheel and Escape, 4 for another key and
        // 1 for the window. A new case has to take its share from a neighbour.
        Action move = dice.Next(100) switch
        {
            < 58 => PressButton,
            < 72 => PressInWorld,
            < 75 => () => Click(Anywhere()),
            < 82 => () => Drag(Choose(ClickTarget.FindInUI()), dice.Next(2) == 0 ? Anywhere() : Choose(ClickTarget.FindInUI())),
            < 86 => () => Drag(Choose(ClickTarget.FindInWorld()), Anywhere()),
            < 89 => () => Drag(Anywhere(), Anywhere()),
            < 92 => Wheel,
            < 95 => () => Press(Key.Escape),
            < 99 => () => Press(dice.GetItems(s_Keys, 1)[0]),
            _ => Resize,
        };
        move();
    }

    /// <summary>Queues a gesture that is likely to close what is open.</summary>
    public void Leave()
    {
        if (dice.Next(4) > 0)
            Press(Key.Escape);
        else
            PressButton();
    }

    /// <summary>Presses the target that is furthest along the route, or looks for a way to one.</summary>
    public void Pursue(Errand errand)
    {
        List<ClickTarget> targets = [.. ClickTarget.FindInUI().Concat(ClickTarget.FindInWorld()).Where(static target => target.IsUsable)];
        List<ClickTarget> next = errand.FindNext(targets);
        // With a patience of 2, the first two misses in a row do nothing and the third tries to
        // leave, as does each later one until a target turns up.
        m_Misses = next.Count > 0 ? 0 : m_Misses + 1;
        if (next.Count > 0)
            Click(Choose(next));
        else if (m_Misses > PATIENCE)
            Leave();
    }

    /// <summary>Plays to win: drags a card onto the field, or taps it.</summary>
    public void Fight()
    {
        // If no card is on screen, Choose gets an empty list and the drag starts at a random point
        // instead.
        if (dice.Next(3) == 0)
            Click(Anywhere());
        else
            Drag(Choose(ClickTarget.FindInUI().FindAll(static target => target.Object.GetAbove<APBasePanel>() != null)), Anywhere());
    }

    public void Follow(Gesture prompt)
    {
        note($"follow the tutorial from {prompt.From:F0} to {prompt.To:F0}");
        prompt.Perform();
    }

    /// <summary>The rows of a list, and the cards and buildings of all kinds, each count as one thing.</summary>
    private static string KindOf(ClickTarget target) => Particulars().Replace(target.Object.Path, "");

    /// <summary>
    /// Cuts names and numbers out of a path: Troop_Rifle/Slot12 becomes Troop_/Slot, the same kind
    /// as Troop_Tank/Slot3.
    /// </summary>
    [GeneratedRegex(@"(?<=\b(Troop|Hero|Veh|Air|Sea|Sp|[BS]Def|[BS]|Ach|Tip|Track)_)\w+|\d+")]
    private static partial Regex Particulars();

    /// <summary>Faults are likelier behind buttons that change something than behind tooltips.</summary>
    private static double AppealOf(ClickTarget target) => !target.IsUsable ? .1 : Deeds().IsMatch(target.Object.Name) ? 6 : 1;

    /// <summary>
    /// Build and Card count only at the end of a name, so BuildingInfo doesn't match.
    /// </summary>
    [GeneratedRegex("Buy|Build$|Confirm|Accept|Collect|Upgrade|LevelUp|Finish|SpeedUp|Unlock|Open|Draw|Send|Found|Join|Ask|Give|Use|Skip|Supply|Card$|Marker")]
    private static partial Regex Deeds();

    private Aim Anywhere() => new("", new Vector2(dice.Next(Display.Width), dice.Next(Display.Height)));

    /// <summary>
    /// Picks a kind first and then one of its targets evenly, so a list of fifty rows is no
    /// likelier than a single button. The weight of a kind is its highest appeal divided by one
    /// more than its count: a Buy button picked 5 times has 6 / 6 = 1, the same as a plain button
    /// that is still new. Taking the random number from 1 keeps zero out of the logarithm.
    /// </summary>
    private Aim Choose(List<ClickTarget> targets)
    {
        if (targets.Count == 0)
            return Anywhere();

        // The earliest of exponential waiting times is a weighted choice.
        IGrouping<string, ClickTarget> kind = targets.GroupBy(KindOf).MinBy(group =>
            -Math.Log(1 - dice.NextDouble()) * (1 + m_Presses.GetValueOrDefault(group.Key)) / group.Max(AppealOf))!;
        // Counts the choice, not the press, so both ends of a drag count as well.
        m_Presses[kind.Key] = m_Presses.GetValueOrDefault(kind.Key) + 1;
        ClickTarget target = kind.ElementAt(dice.Next(kind.Count()));
        return new Aim(target.Object.Path, target.Point);
    }

    private void PressButton() => Click(Choose(ClickTarget.FindInUI()));

    private void PressInWorld() => Click(Choose(ClickTarget.FindInWorld() is { Count: > 0 } things ? things : ClickTarget.FindInUI()));

    private void Click(Aim aim)
    {
        bool isDouble = dice.Next(8) == 0;
        note($"{(isDouble ? "double-click" : "click")} {aim}");
        Press(aim.Point);
        if (!isDouble)
            return;
        Rest(aim.Point, dice.Next(6));
        Press(aim.Point);
    }

    /// <summary>Responses can arrive while the button is down.</summary>
    private void Press(Vector2 point)
    {
        Input.Inject.Move(point);
        Input.Inject.Press();
        Rest(point, dice.Next(6));
        Input.Inject.Release();
    }

    /// <summary>
    /// Half of the drags hold the button still first, so that a long press can be recognised before
    /// the pointer moves. One in ten also presses Escape one to three times before the release.
    /// </summary>
    private void Drag(Aim from, Aim to)
    {
        const int LONG_PRESS = 14, STEPS = 4;
        bool holds = dice.Next(2) == 0;
        int escapes = dice.Next(10) == 0 ? dice.Next(1, 4) : 0;
        note($"{(holds ? "hold and drag" : "drag")} {from} to {to}{(escapes > 0 ? $", with {escapes} times Escape on the way" : "")}");
        Input.Inject.Move(from.Point);
        Input.Inject.Press();
        Rest(from.Point, holds ? LONG_PRESS : 0);
        // Moves in quarters: from x = 0 to x = 400 the pointer passes 100, 200 and 300, so the
        // drag isn't a single jump.
        for (int step = 1; step <= STEPS; step++)
            Input.Inject.Move(Vector2.Lerp(from.Point, to.Point, (float)step / STEPS));
        for (int press = 0; press < escapes; press++)
        {
            Input.Inject.Press(Key.Escape);
            Rest(to.Point, dice.Next(30));
        }

        Input.Inject.Release();
    }

    /// <summary>
    /// Waiting has to go through the queue as well, so it consists of repeated moves to the same
    /// point, one for each frame.
    /// </summary>
    private static void Rest(Vector2 point, int frames)
    {
        for (int frame = 0; frame < frames; frame++)
            Input.Inject.Move(point);
    }

    private void Wheel()
    {
        Aim aim = Anywhere();
        // The upper limit is exclusive, so this gives -12 to 12, including no movement at all.
        int notches = dice.Next(-12, 13);
        note($"wheel {notches} at {aim}");
        Input.Inject.Move(aim.Point);
        Input.Inject.Wheel(notches);
    }

    private void Press(Key key)
    {
        note($"key {key}");
        Input.Inject.Press(key);
    }

    private void Type()
    {
        string text = dice.GetItems(s_Texts, 1)[0];
        note($"type {text[..Math.Min(text.Length, 30)]}");
        // Half of the time everything is selected first, so that the text replaces what is in the
        // field instead of adding to it.
        if (dice.Next(2) == 0)
            Input.Inject.Press(Key.A, Key.Control);
        Input.Inject.Type(text);
        if (dice.Next(2) == 0)
            Press(Key.Enter);
    }

    private void Resize()
    {
        (int width, int height) = dice.GetItems(s_Windows, 1)[0];
        note($"resize to {width}x{height}");
        Display.Resize(width, height);
    }

    private readonly record struct Aim(string Path, Vector2 Point)
    {
        public override string ToString() => $"{Path} {Point:F0}".TrimStart();
    }
}
