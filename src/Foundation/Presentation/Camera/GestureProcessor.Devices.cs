/*
 * Translates the touches or mouse buttons of one frame into the contact state that both input
 * paths share. A contact begins, gathers time and is tested as a tap; once it fails that test, it
 * is a gesture until its release. Choose has to run before Follow, which reads the phase that
 * Choose sets.
 */
namespace Ironvale.Game;

/// <summary>Touch and mouse input.</summary>
public partial class GestureProcessor
{
    protected virtual Gesture ChooseForTwo(Touch first, Touch second)
    {
        if (first.Position != second.Position)
            return Gesture.Zoom;
        Log.Warning("GestureProcessor.UpdateTouchGesture() Both touches were on the same pixel!");
        return m_Gesture;
    }

    private void UpdateTouchGesture(IReadOnlyList<Touch> touches)
    {
        Touch first = touches[0];
        int down = touches.Count(static touch => touch.Phase != TouchPhase.Ended);
        if (HasContact)
            m_GestureTime += ContactStep;
        else if (touches.Any(static touch => touch.Phase == TouchPhase.Began))
            Begin(first.Position);
        if (!HasContact)
            return;
        // Tested before the release is handled, so a finger lifted after 0.3 s, with TapFrames at
        // 0.25, ends as a gesture and not as a tap.
        if (m_CouldBeTap)
            TestTap(first.Position, touches.Count > 1);
        if (down == 0)
        {
            if (m_CouldBeTap)
                EndAsTap();
            else
                End();
        }
        else if (!m_CouldBeTap)
        {
            ChooseByFingers([.. touches.Where(static touch => touch.Phase != TouchPhase.Ended)]);
        }
    }

    private void ChooseByFingers(IReadOnlyList<Touch> touches)
    {
        Choose(touches.Count < 2 ? Gesture.Move : ChooseForTwo(touches[0], touches[1]));
        // Only two contacts have a slot, so a third finger is ignored.
        for (int i = 0; i < Math.Min(touches.Count, m_Touches.Length); i++)
            Follow(i, touches[i].Position);
    }

    private void UpdateMouseGesture()
    {
        ButtonState left = Pointer.Button(0), right = Pointer.Button(1), middle = Pointer.Button(2);
        if (!HasContact)
        {
            if (left.Down || right.Down || middle.Down)
                Begin(Pointer.Position);
        }
        else if (left.Held || right.Held || middle.Held)
        {
            m_GestureTime += ContactStep;
        }
        else if (m_CouldBeTap)
        {
            // The frame of the release adds no time and tests no position; the last frame with a
            // button held has decided.
            EndAsTap();
        }
        else
        {
            End();
        }

        if (!HasContact)
            return;
        // A held right or middle button counts as company, which rules out a tap at once.
        if (m_CouldBeTap)
            TestTap(Pointer.Position, right.Held || middle.Held);
        if (m_CouldBeTap)
            return;
        // The middle button wins over the others, and the right one alone moves.
        Gesture gesture = middle.Held ? Gesture.Zoom
            : left.Held && right.Held ? Gesture.Rotate
            : Gesture.Move;
        Choose(gesture);
        Follow(0, Pointer.Position);
        m_Touches[1] = new Vector2(Display.Width, Display.Height) / 2;
    }
}
