namespace Cindervale;

/// <summary>
/// Lets a hero be found at once in any crowd, and beside a friend: he stands before it with all that he holds, in a thin light of his own. While nobody is
/// near, it is hardly seen. Around whoever has fallen it comes and goes, until somebody helps him up. Where a friend stands before him, or the dark at a way
/// out swallows him, his outline shines through.
/// </summary>
public sealed class HeroRim : CinderBehaviour
{
    private const float CrowdRadius = 5f; // units
    private const float FriendRadius = 1.6f; // units: they overlap
    private const float Duration = 0.3f; // seconds
    private const float Pulse = 4.5f; // radians a second
    private const float Far = 1.25f; // of the usual size of the picture: friends who part are small in it, and are found by their light

    // Units.
    private const float CalmWidth = 0.03f;
    private const float Width = 0.1f;

    private static readonly Color calmColor = Color.Hex("#4a4468");

    private CreatureBody body = null!;
    private PuppetRim rim = null!, outline = null!;
    private SortGroup group = null!;
    private Color color;
    private float strength = -1f, shining;

    /// <summary>In the colour by which its player knows what is his.</summary>
    public static void AddTo(SceneObject root, CreatureBody body)
    {
        var colors = body.creature.player?.CouchCoopProfile ?? db.couchCoopPlayerProfile_singleplayer;
        body.rim = root.Add(new HeroRim
        {
            body = body,
            group = root.Add(new SortGroup { LiftedTo = SortingLayers.Heroes }),
            rim = body.puppet!.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Wall }), // behind all that he holds
            outline = body.puppet.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Outlines, ShinesThrough = true, Enabled = false }),
            color = Color.Blend(colors.soulColor_core, colors.soulColor_body, colors == db.couchCoopPlayerProfile_singleplayer ? 0.7f : 0.75f),
        });
    }

    public override void Frame()
    {
        bool stands = body.CreatureStruct.IsAlive;
        // Whoever lies on the floor, and friends on other machines, never hide one's own hero.
        group.SortingOrder = stands && body.creature.player.Exists() ? 1 : 0;
        float distance = Math.Max(1f, game.gameCamera.engineCamera.Size / GameCamera.DefaultSize);
        float wished = !stands ? 0.75f + 0.25f * MathF.Sin(Clock.Time * Pulse) : IsInCrowd || distance > Far ? 1f : 0f;
        float step = Clock.FrameDelta / Duration;
        ShineThrough(step, distance);
        strength = strength < 0f ? wished : Math.Clamp(wished, strength - step, strength + step);
        rim.Width = float.Lerp(CalmWidth, Width, strength) * distance;
        rim.Color = Color.Blend(calmColor, color, strength);
        rim.Shade = strength;
    }

    private void ShineThrough(float step, float distance)
    {
        float wished = IsHidden ? 1f : 0f;
        shining = Math.Clamp(wished, shining - step, shining + step);
        outline.Enabled = shining > 0f;
        (outline.Width, outline.Shade, outline.Color) = (Width * distance * shining, shining, color);
    }

    private bool IsHidden
    {
        get
        {
            if (!game.currentGameStruct.IsCoop || !body.Object.ActiveInTree)
                return false;
            foreach (var friend in db.faction_light.creaturesOnScreen)
            {
                if (friend != body.creature && friend is { BelongsToAPlayer: true, body.rim: { } other } && friend.Exists() && other.group.IsBefore(group)
                    && IsWithin(FriendRadius, friend))
                {
                    return true;
                }
            }

            return game.dungeonRoom.LeadsOut(body.CenterPointPosition);
        }
    }

    private bool IsInCrowd
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (IsWithin(CrowdRadius, foe))
                    return true;
            }

            foreach (var friend in db.faction_light.creaturesOnScreen)
            {
                if (friend != body.creature && friend is { BelongsToAPlayer: true } && IsWithin(FriendRadius, friend))
                    return true;
            }

            return false;
        }
    }

    private bool IsWithin(float radius, Creature other) =>
        other.Exists() && other.body.Exists() && Vector2.DistanceSquared(other.body.CenterPointPosition, body.CenterPointPosition) < radius * radius;
}
