namespace Cindervale;
