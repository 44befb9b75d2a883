namespace Cindervale;

// Who is met.
public sealed partial class Ruleset
{
    private const ushort LastRoomOfFewElements = 5;

    private readonly List<CreatureTemplateID> allowedTemplates = [];

    /// <summary>All that a room may be filled with, kind by kind, the small ones last.</summary>
    public IEnumerable<CreatureTemplate> AllEnemies =>
        MainEnemies.SelectMany(static kind => kind).Concat(MinorEnemies).Select(static id => CreatureTemplate.Get(id)!);

    /// <summary>By ID; draws pick by index.</summary>
    public List<CreatureTemplate> MainEnemyTemplates => field ??=
        [.. MainEnemies.SelectMany(static kind => kind).Order().Select(static id => CreatureTemplate.Get(id)!)];

    /// <summary>Who grows stronger from time to time, by ID.</summary>
    public List<CreatureTemplateID> GrowingEnemies =>
        field ??= [.. MainEnemies.SelectMany(static kind => kind).Concat(MinorEnemies).Concat(RareEnemies).Order()];

    /// <summary>Two draws: the kind, then its element. The first rooms keep some elements back.</summary>
    public CreatureTemplate GetRandomDarkCreatureTemplate(SeedFactory seedFactory, ushort roomNumber)
    {
        var kind = Draw(MainEnemies, seedFactory);
        allowedTemplates.Clear();
        foreach (var id in kind)
        {
            if (roomNumber > LastRoomOfFewElements || id == kind[0] ||
                Element.Get(CreatureTemplate.Get(id)!.StartingWeaponElement)?.IsAllowedInRoomNumberAsSecondaryElement(roomNumber) != false)
            {
                allowedTemplates.Add(id);
            }
        }

        return CreatureTemplate.Get(allowedTemplates[seedFactory.GetRandomInt(0, allowedTemplates.Count)])!;
    }

    public CreatureBodyID GetRandomCreatureBodyForEnemyScramble(SeedFactory seedFactory) => Draw(EnemyScrambleBodies, seedFactory);
}
