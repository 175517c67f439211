using System.Collections;

namespace Ironvale.Game.UI;

/// <summary>The flying icons. Each is an instance of a template that destroys itself at the end.</summary>
public sealed partial class WorldUINotificationManager
{
    private const string OUTLINED_ICON = "Icon_ActionPoints";
    private const int PAYMENT_ICONS = 7;

    /// <summary>Seconds that a building's last fire is left uncovered, and for which the share stays above the ruin.</summary>
    private const float BURNING = .5f, SHOWN = .7f;

    /// <summary>Icons set out to the right of their place, where they leave the amount that rises there readable. In canvas units.</summary>
    private static readonly Vector2 s_BesideAmount = new(90, 0);

    /// <summary>Loot sets out above the roof of its store, clear of those who fight before it.</summary>
    private static readonly Vector2 s_AboveRoof = new(0, 110);

    /// <summary>How far above its ruin a share of the base sets out, and how far from there it may be, in canvas units.</summary>
    private static readonly Vector2 s_AboveRuin = new(0, 16), s_ReachOfShare = new(60, 48);

    /// <summary>Shows an amount that rises from a world position, with an icon unless that flies by itself.</summary>
    public void SpawnFloatingText(long amount, Sprite? iconSprite, Transform worldParent)
    {
        UITranslateToAnimationHandler text = MakeText(FloatingTextSource!, "+" + Core.Util.FormatNumber(amount), worldParent, Vector3.Zero);
        if (text.Transform.Find("Plate/Icon")?.Get<Image>() is { } icon)
        {
            icon.Sprite = iconSprite;
            icon.Object.Active = iconSprite != null;
        }

        Start(text);
    }

    /// <summary>Shows the new level of a building, rising from a world position.</summary>
    public void SpawnLevel(string level, Vector3 place) => Start(MakeText(FloatingLevelSource!, level, null, place));

    /// <summary>
    /// Shows how much of a base a building was that has just been destroyed, on its way to the score, once its fire has burnt out. It passes below all bars,
    /// and isn't shown without a place to set out from between those who fight.
    /// </summary>
    public void SpawnShare(int percents, Unit building, RectTransform score)
    {
        // Where its roof was, there is more room than on the ground, where those stand who have taken it.
        Run(WaitForFire(building.GetPosition() + (Vector3.UnitY * building.GetExtents().Y)));

        IEnumerator WaitForFire(Vector3 place)
        {
            yield return Wait.Seconds(BURNING);
            if (score.Exists() && !VictoryConditions.IsDecided())
                ShowShare(percents, building, place, score);
        }
    }

    /// <param name="exit">Where the icons set out to pass below the middle of the page; null for the place that lights up, and the short way.</param>
    public void SpawnCurrencyExplosion(
        RectTransform animateFrom, CurrencyType currencyType, int splosionCount, Action? onCompleteAction, ScreenDepth sortingOrder,
        RectTransform? exit = null) =>
        SpawnCurrency(animateFrom, null, currencyType, splosionCount, onCompleteAction, sortingOrder, exit, exit.Exists() ? GainSource : null);

    /// <summary>Lets sparks fly from a building that has been destroyed to the score.</summary>
    public void SpawnScore(Unit building, RectTransform score, int sparks, Action onArrival)
    {
        ExplosionCanvas!.Depth = ScreenDepth.Stack;
        SpawnIcons(null, building.GetRootTransform(), score, null, sparks, onArrival, null, ScoreSource);
    }

    /// <summary>Pays for a task on its page.</summary>
    public void SpawnTaskReward(RectTransform animateFrom, CurrencyType type, int count, Action onComplete) =>
        SpawnCurrency(animateFrom, null, type, count, onComplete, ScreenDepth.Top, template: TaskSource);

    /// <summary>Lights up something that the player has just won.</summary>
    public void SpawnBurst(RectTransform place, ScreenDepth sortingOrder)
    {
        ExplosionCanvas!.Depth = sortingOrder;
        UIScaleAnimationHandler burst = CopyBeside(BurstSource!);
        burst.Transform.Position = place.ToWorld(new Vector3(place.Rect.Center, 0));
        Start(burst);
    }

    public void SpawnIconExplosion(
        RectTransform? animateFrom, RectTransform animateTo, Sprite? iconSprite, int iconCount,
        Action? onSingleCompleteAction, Action? onFullCompleteAction, ScreenDepth sortingOrder)
    {
        ExplosionCanvas!.Depth = sortingOrder;
        SpawnIcons(animateFrom, null, animateTo, iconSprite, iconCount, onSingleCompleteAction, onFullCompleteAction);
    }

    /// <summary>Lets icons fly from a currency's counter to a place in the world.</summary>
    public void SpawnPayment(CurrencyType type, Transform receiver)
    {
        if (ResourceCanvas.Get()?.GetVisibleBar(type) is not { } bar)
            return;
        ExplosionCanvas!.Depth = ScreenDepth.Stack;
        RectTransform end = AnchorTo(receiver, IconExplosionSource!.Transform.Parent);
        SpawnIcons(bar.Icon, null, end, SpriteLoader.GetCurrencyImage(type), PAYMENT_ICONS, null, () => World.Destroy(end.Object));
    }

    /// <summary>Uses the same layer as the previous burst.</summary>
    /// <param name="template">Of each icon; null for the usual one.</param>
    public void SpawnIconExplosion3D(
        Transform animateFrom3D, RectTransform animateTo, Sprite? iconSprite, int iconCount,
        Action? onSingleCompleteAction, Action? onFullCompleteAction, UITranslateToAnimationHandler? template = null) =>
        SpawnIcons(null, animateFrom3D, animateTo, iconSprite, iconCount, onSingleCompleteAction, onFullCompleteAction, template);

    /// <summary>Scales a reward's image in at its final position.</summary>
    public void SpawnItemScale(RectTransform? animateFrom, Image? image, Action? onCompleteAction)
    {
        if (!animateFrom.Exists() || !image.Exists() || ScaleAnimationHandler == null)
            return;
        ExplosionCanvas!.Depth = ScreenDepth.Top;
        UIScaleAnimationHandler item = CopyBeside(ScaleAnimationHandler);
        if (ShowSprite(item.Object, image.Sprite) is { } picture)
        {
            picture.Rect.SetSize(Axis.Horizontal, image.Rect.Size.X);
            picture.Rect.SetSize(Axis.Vertical, image.Rect.Size.Y);
        }

        item.Transform.Position = image.Transform.Position;
        item.AddAnimationEvent(UIBaseAnimationHandler.DIFFER_DURATION, item.DestroyMyself);
        item.AddAnimationEvent(0, static () => AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_COLLECT_RESOURCES));
        item.AddAnimationEvent(.9f, static () => AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BTN_GENERIC));
        if (onCompleteAction != null)
            item.AddAnimationEvent(UIBaseAnimationHandler.DIFFER_DURATION, onCompleteAction);
        Start(item);
    }

    /// <summary>Removes everything that is still on its way, without counting it.</summary>
    public void RemoveFlights()
    {
        foreach (UITranslateToAnimationHandler flight in Object.GetAllBelow<UITranslateToAnimationHandler>(inactive: true).ToArray())
        {
            // The sources themselves are inactive.
            if (flight.Object.Active)
                World.Destroy(flight.Object);
        }
    }

    private void ShowShare(int percents, Unit building, Vector3 place, RectTransform score)
    {
        UITranslateToAnimationHandler share = MakeText(FloatingShareSource!, $"+{percents}%", null, place);
        var anchor = share.GetAnimateFrom()!.Object.Get<Core.UI.UIWorldAnchor>()!;
        var plate = (RectTransform)share.Transform.Find("Plate/Gain")!;
        float scale = plate.Canvas?.ScaleFactor ?? 1;
        Vector2 size = plate.Size * scale, low = anchor.ScreenPosition + s_AboveRuin * scale - size / 2;
        var home = new Rect(low.X, low.Y, size.X, size.Y);
        if (MarkLayout.FindWay(home, s_ReachOfShare * scale, building, SHOWN) is not { } way || MarkObstacles.IsOnFigure(home.Move(way)))
        {
            World.Destroy(share.Object);
            return;
        }

        WorldUIManager.Get()?.AddToFront(share.Transform);
        anchor.ScreenOffset = s_AboveRuin + way / scale;
        share.SetAnimateTo(score);
        Start(share);
    }

    private void SpawnCurrency(
        RectTransform? from, Transform? from3D, CurrencyType type, int count, Action? onComplete, ScreenDepth depth,
        RectTransform? exit = null, UITranslateToAnimationHandler? template = null)
    {
        if (ResourceCanvas.Get()?.GetVisibleBar(type) is not { } bar)
        {
            onComplete?.Invoke();
            return;
        }

        bar.StartValueAnimation(count);
        AudioManager.Instance?.PlayResourceCollectionSound(type, count);
        ExplosionCanvas!.Depth = depth;
        if (from.Exists())
            SpawnBurst(from, depth);
        SpawnIcons(exit ?? from, from3D, bar.Icon, SpriteLoader.GetCurrencyImage(type), count, bar.IncrementAnimation, onComplete, template);
    }

    private void SpawnIcons(
        RectTransform? from, Transform? from3D, RectTransform to, Sprite? sprite, int count, Action? onSingle, Action? onFull,
        UITranslateToAnimationHandler? template = null)
    {
        if (count <= 0)
        {
            onFull?.Invoke();
            return;
        }

        UITranslateToAnimationHandler source = template ?? (sprite?.Name == OUTLINED_ICON ? IconExplosionOutlineSource! : IconExplosionSource!);
        Vector2 offset = source == LootSource || source == ScoreSource ? s_AboveRoof : s_BesideAmount;
        RectTransform? start = from3D.Exists() ? AnchorTo(from3D, source.Transform.Parent, offset) : from;
        float delay = 0;

        // The shared generator decides battles, which must not depend on what is only shown.
        ulong state = Rng.Shared.State;
        for (int i = 0; i < count; i++)
        {
            UITranslateToAnimationHandler icon = MakeIcon(source, start, to, sprite, delay);
            AtEnd(icon, onSingle);
            if (i == count - 1)
            {
                AtEnd(icon, onFull);
                AtEnd(icon, start == from ? null : () => World.Destroy(start?.Object));
            }

            Start(icon);
            delay += Rng.Shared.Float(ICON_EXPLOSION_STAGGERING_MIN, ICON_EXPLOSION_STAGGERING_MAX);
        }

        Rng.Shared.State = state;
    }

    private static UITranslateToAnimationHandler MakeIcon(
        UITranslateToAnimationHandler source, RectTransform? start, RectTransform to, Sprite? sprite, float delay)
    {
        UITranslateToAnimationHandler icon = CopyBeside(source);
        if (sprite != null)
            ShowSprite(icon.Object, sprite);
        icon.SetStartDelay(delay);
        if (start.Exists())
            icon.SetAnimateFrom(start);
        icon.SetAnimateTo(to);
        return icon;
    }

    /// <summary>Stays over the world object while the camera moves.</summary>
    private RectTransform AnchorTo(Transform place, Transform? parent, Vector2 offset = default)
    {
        RectTransform start = World.Copy(IconExplosionFromSource!, parent);
        start.Object.Active = true;
        Core.UI.UIWorldAnchor anchor = start.Object.Add<Core.UI.UIWorldAnchor>();
        anchor.ScreenOffset = offset;
        anchor.Anchor(place, Vector3.Zero);
        return start;
    }

    private static UITranslateToAnimationHandler MakeText(UITranslateToAnimationHandler source, string text, Transform? parent, Vector3 place)
    {
        UITranslateToAnimationHandler copy = CopyBeside(source);
        copy.GetAnimateFrom()!.Object.Add<Core.UI.UIWorldAnchor>().Anchor(parent, place);
        LocUtil.AssignText(copy.Object.GetBelow<Text>(inactive: true), text);
        return copy;
    }

    private static T CopyBeside<T>(T source)
        where T : UIBaseAnimationHandler => World.Copy(source, source.Transform.Parent);

    private static Image? ShowSprite(SceneObject copy, Sprite? sprite)
    {
        var image = copy.GetBelow<Image>(inactive: true);
        image?.Sprite = sprite;
        return image;
    }

    private static void AtEnd(UIBaseAnimationHandler handler, Action? action)
    {
        if (action != null)
            handler.AddAnimationEvent(UIBaseAnimationHandler.DIFFER_DURATION, action);
    }

    private static void Start(UIBaseAnimationHandler handler)
    {
        handler.Object.Active = true;
        handler.PlayAnimation();
    }
}
